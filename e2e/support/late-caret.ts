import { expect, type Locator } from '@playwright/test';

/** Clicks as in Safari, which sets the caret only after the click, and waits until the whole text is selected. */
export async function clickWithLateCaret(field: Locator): Promise<void> {
  await field.evaluate((input: HTMLInputElement) =>
    input.addEventListener(
      'click',
      () =>
        setTimeout(() => {
          input.setSelectionRange(input.value.length, input.value.length);
          input.dataset['caret'] = 'set';
        }),
      { once: true },
    ),
  );
  await field.click();
  await expect(field).toHaveAttribute('data-caret', 'set');
  await expect
    .poll(() => field.evaluate((input: HTMLInputElement) => input.selectionEnd! - input.selectionStart!))
    .toBe((await field.inputValue()).length);
}
