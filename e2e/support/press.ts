import type { Locator, Page } from '@playwright/test';

/** So soon after a press, another one at the same place would be none: it may be the second of a double one. */
export const letPressPass = (page: Page): Promise<void> => page.waitForTimeout(500);

/** Presses one after the other. Where the page has to scroll, the next may come to the place of the last. */
export async function pressEach(buttons: readonly Locator[]): Promise<void> {
  for (const button of buttons) {
    await button.click();
    await letPressPass(button.page());
  }
}
