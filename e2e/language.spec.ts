import type { Page } from '@playwright/test';
import { expect, test } from './support/site.ts';

test.use({ build: 'kit' });

const selector = (page: Page) => page.locator('kq-language-selector');
const inUse = (page: Page) => selector(page).getByRole('button', { expanded: false });
const row = (page: Page, name: string) => selector(page).getByRole('listitem').getByRole('button', { name });

test('a language is chosen by keyboard, and stays chosen after a reload @phone', async ({ page }) => {
  await page.goto('/kit');
  await expect(inUse(page)).toHaveAccessibleName('EN English');
  await inUse(page).press('Enter');
  await expect(row(page, 'English')).toBeFocused();
  await page.keyboard.press('Tab');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('link', { name: 'À propos' })).toBeVisible();
  await expect(inUse(page)).toBeFocused();
  await page.reload();
  await expect(inUse(page)).toHaveAccessibleName('FR français');
});

test('a language that cannot be loaded does not look chosen', async ({ page, control }) => {
  await page.goto('/kit');
  await control.answer({ path: 'localeresources/fr.json', status: 500, delayMs: 500 });
  await inUse(page).click();
  await row(page, 'français').click();
  await expect(inUse(page)).toHaveAccessibleName('FR français');
  await expect(inUse(page)).toHaveAccessibleName('EN English');
  await expect(page.getByRole('link', { name: 'About us' })).toBeVisible();
});
