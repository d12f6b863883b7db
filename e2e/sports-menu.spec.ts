import { expectNoBarriers } from './support/barriers.ts';
import { isNarrow } from './support/log-in.ts';
import { expect, test } from './support/site.ts';

test.beforeEach(({ page }) => test.skip(!isNarrow(page), 'wide screens have no bar at the bottom'));

test('a competition is found by keyboard, from the round button on @phone', async ({ page }) => {
  await page.goto('/sports');
  const opener = page.getByRole('navigation', { name: 'Shortcuts' }).getByRole('button', { name: 'Sports' });
  await opener.focus();
  await page.keyboard.press('Enter');
  const menu = page.getByRole('dialog');
  await expect(menu.getByRole('link', { name: 'Continental Cup' })).toBeVisible();
  await expectNoBarriers(page, '.mobile-navigation-menu');
  await page.keyboard.press('Escape');
  await expect(menu).toHaveCount(0);
  await expect(opener).toBeFocused();

  await page.keyboard.press('Enter');
  await menu.getByRole('button', { name: 'Soccer' }).press('Enter');
  await expect(menu.getByRole('button', { name: 'Back' })).toBeFocused();
  await menu.getByRole('button', { name: 'England' }).press('Enter');
  await expect(menu.getByRole('button', { name: 'Back' })).toBeFocused();
  await expectNoBarriers(page, '.mobile-navigation-menu');
  await menu.getByRole('link', { name: 'Shire Division' }).press('Enter');
  await expect(page).toHaveURL(/\/sports\/101\/\d+\/\d+$/);
  await expect(menu).toHaveCount(0);
  await expect(page.locator('html')).not.toHaveClass(/hidden/);
});

test('a sport with many countries leads to a page of all, in the order of the menu @phone', async ({ page }) => {
  await page.goto('/sports');
  await page.getByRole('button', { name: 'Sports', exact: true }).click();
  const menu = page.getByRole('dialog');
  await menu.getByRole('button', { name: 'Soccer' }).click();
  await menu.getByRole('link', { name: 'Show more' }).click();
  await expect(page.getByRole('heading', { level: 1, name: 'Soccer' })).toBeVisible();
  await expect(menu).toHaveCount(0);
  const england = page.getByRole('button', { name: 'England' });
  await england.click();
  await expect(england).toHaveAttribute('aria-expanded', 'true');
  await expect(page.getByRole('main').getByRole('link')).toHaveText([/Premier/, /Lantern/, /Shire/]);
  await expectNoBarriers(page);
});
