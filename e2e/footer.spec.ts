import { expect, test } from './support/site.ts';

test.use({ build: 'kit' });

test('every page in the footer opens under its address @phone', async ({ page, baseURL }) => {
  await page.goto('/kit');
  const links = page.locator('kq-footer').getByRole('link');
  const addresses = await links.evaluateAll((all) => all.map((link) => (link as HTMLAnchorElement).href));
  const pages = addresses.filter((address) => address.startsWith(baseURL!));
  expect(pages.length).toBeGreaterThan(12);
  for (const address of pages) {
    await links.and(page.locator(`[href="${address.slice(baseURL!.length)}"]`)).click();
    await expect(page).toHaveURL(address);
    await page.goBack();
  }
});

test('the operator and the language decide what stands in the footer', async ({ page, control }) => {
  const footer = page.locator('kq-footer');
  await page.goto('/kit');
  await expect(footer.getByRole('link', { name: '0800 555 0142' })).toHaveAttribute('href', 'tel:08005550142');
  await expect(footer.getByRole('link', { name: 'Virtual' })).toBeVisible();
  await expect(footer.getByRole('link', { name: 'Help', exact: true })).toHaveCount(1);

  await control.chooseOperator('bc');
  await page.goto('/kit');
  await expect(footer.getByRole('link', { name: 'Courses' })).toBeVisible();
  await expect(footer.getByRole('link', { name: 'Virtuel' })).toHaveCount(0);
  await expect(footer.getByText('Bellecourse')).toBeVisible();
});
