import { type Page } from '@playwright/test';
import { expect, test } from './support/site.ts';

test.use({ build: 'kit' });

/** The kit page, once the application has taken it over. */
async function openKit(page: Page): Promise<void> {
  await page.goto('/kit');
  await page.waitForFunction(() => !document.querySelector('[jsaction]'));
}

for (const { language, keys, left } of [
  { language: 'en', keys: '2.50', left: '2.50' },
  { language: 'en', keys: '2,50', left: '2.50' }, // the only separator on a French phone
  { language: 'fr', keys: '2,50', left: '2,50' },
]) {
  test(`a stake typed as ${keys} in "${language}" is two and a half, and stays as typed @phone`, async ({ page }) => {
    await openKit(page);
    await page.getByRole('button', { name: language, exact: true }).click();
    const stake = page.getByRole('textbox', { name: 'Stake', exact: true });
    const held = page.getByLabel('Stake held', { exact: true });
    await expect(stake).toHaveAttribute('inputmode', 'decimal');
    await expect(stake).toHaveValue(language === 'fr' ? '10,00' : '10.00');
    await stake.click();
    for (let count = 1; count <= keys.length; count++) {
      await page.keyboard.press(keys[count - 1]!);
      await expect(stake).toHaveValue(keys.slice(0, count));
    }
    await expect(held).toHaveText('2.5');
    await stake.blur();
    await expect(stake).toHaveValue(left);
    await expect(held).toHaveText('2.5');
  });
}

test('what is typed before the application has started reaches the form', async ({ page }) => {
  let start = (): void => undefined;
  const started = new Promise<void>((resolve) => (start = resolve));
  await page.route('**/*.js', async (route) => {
    await started;
    await route.continue();
  });
  await page.goto('/kit', { waitUntil: 'commit' });
  await page.getByRole('textbox', { name: 'Stake', exact: true }).fill('7.5');
  await page.getByRole('textbox', { name: 'Stake in steps' }).fill('250');
  await page.getByRole('textbox', { name: 'Stake in steps' }).blur();
  start();
  await expect(page.getByLabel('Stake held', { exact: true })).toHaveText('7.5');
  await expect(page.getByLabel('Stepped stake held')).toHaveText('250');
  await expect(page.getByRole('textbox', { name: 'Stake in steps' })).toHaveValue('250.00');
});

test.describe('without scripts', () => {
  test.use({ javaScriptEnabled: false });

  test('the first paint has the variant that fits the screen', async ({ page }) => {
    await page.goto('/kit');
    const [small, large] = [page.getByText('Phones and tablets'), page.getByText('Desktops')];
    for (const [width, shown, hidden] of [
      [1023, small, large],
      [1024, large, small],
    ] as const) {
      await page.setViewportSize({ width, height: 800 });
      await expect(shown).toBeVisible();
      await expect(hidden).toBeHidden();
    }
  });
});
