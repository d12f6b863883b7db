import { expect, test } from './support/site.ts';

test('a first visit ends on the default section, with its choices remembered @phone', async ({ page, context }) => {
  await page.goto('/');
  await expect(page).toHaveURL(/\/sports$/);
  await expect(page.getByRole('heading', { level: 1 })).toHaveText('Sports');
  const cookies = Object.fromEntries((await context.cookies()).map(({ name, value }) => [name, value]));
  expect(cookies).toMatchObject({ cus_language: 'en', cus_oddsformat: 'Decimal' });
  const visitor = await page.evaluate(() => localStorage.getItem('vsid'));
  expect(visitor).toMatch(/^"[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}"$/);
  await page.reload();
  await expect(page.getByRole('heading', { level: 1 })).toHaveText('Sports');
  expect(await page.evaluate(() => localStorage.getItem('vsid'))).toBe(visitor);
});
