import type { EventOnWire } from '../src/core/wire/catalogue.ts';
import { expectNoBarriers } from './support/barriers.ts';
import { expect, test } from './support/site.ts';

test.use({ build: 'kit' });

test('by keyboard, a price goes on the slip and off it; while its market is closed it does nothing', async ({
  page,
  request,
  control,
}) => {
  const [match] = (await (await request.get('/platform/catalogue/events/sports?length=1')).json()) as [EventOnWire];
  const [market] = match.eventBetTypes;
  const offer = (change: object) => control.changeEvent(match.id, { eventBetTypes: [{ id: market!.id, ...change }] });
  await page.goto('/sports');
  const price = page.getByRole('region', { name: 'Upcoming' }).getByRole('group').first().getByRole('button').first();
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
