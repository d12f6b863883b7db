import type { EventOnWire } from '../src/core/wire/catalogue.ts';
import { expectNoBarriers } from './support/barriers.ts';
import { expect, test } from './support/site.ts';

test.use({ build: 'kit' });

test('by keyboard, a price goes on the slip and off it; while its market is closed it does nothing', async ({
  page,
  request,
  control,
}) => {
  await page.goto('/sports');
  const row = page.getByRole('region', { name: 'Upcoming' }).locator('kq-event-with-event-bet-type').first();
  const id = Number(/\d+$/.exec((await row.getByRole('link').first().getAttribute('href'))!)![0]);
  const match = (await (await request.get(`/platform/catalogue/events/${id}`)).json()) as EventOnWire;
  const [market] = match.eventBetTypes;
  const offer = (change: object) => control.changeEvent(id, { eventBetTypes: [{ id: market!.id, ...change }] });
  const price = row.getByRole('group').getByRole('button').first();
  const locked = price.and(page.locator('[aria-disabled=true]'));
  await price.focus();
  await page.keyboard.press('Enter');
  await expect(price).toHaveAttribute('aria-pressed', 'true');

  await offer({ active: false });
  await expect(locked).toBeVisible({ timeout: 15_000 });
  await page.keyboard.press('Enter');
  await expect(price).toHaveAttribute('aria-pressed', 'true');
  await offer({ active: true });
  await expect(locked).toBeHidden();
  await page.keyboard.press('Enter');
  await expect(price).toHaveAttribute('aria-pressed', 'false');
  await expect(page).toHaveURL(/\/sports$/);
});

test('everybody can read prices and boards, in every state', async ({ page }) => {
  await page.goto('/kit');
  await expect(page.locator('kq-event-summary').first()).toBeVisible();
  for (const bar of await page.getByRole('button', { name: 'Match summary' }).all()) await bar.click();
  await expectNoBarriers(page, 'kq-kit-prices');
  await expectNoBarriers(page, 'kq-kit-score-boards');
});
