import type { Locator, Page } from '@playwright/test';
import type { AccountOperation } from '../src/core/wire/account-history.ts';
import type { BetSystem } from '../src/core/wire/placed-bet.ts';
import { expectNoBarriers } from './support/barriers.ts';
import { isNarrow, logIn } from './support/log-in.ts';
import { ownRecord } from './support/own-record.ts';
import { type Controls, expect, test } from './support/site.ts';
import { acceptAnyOdds, openSlip, pick, slipOf } from './support/slip.ts';

const cards = (page: Page) => page.locator('kq-bet-system');
const popin = (page: Page) => page.getByRole('dialog', { name: 'Cash out' });
const inHeader = (page: Page, text: string) =>
  page.getByRole('banner').getByText(text, { exact: true }).filter({ visible: true }).first();

async function openBets(page: Page, login = 'demo'): Promise<void> {
  await page.goto('/sports');
  await logIn(page, login);
  await page.getByRole('link', { name: 'My bets' }).filter({ visible: true }).first().click();
  await expect(page.getByRole('heading', { name: 'My bets' })).toBeVisible();
}

async function placeBet(page: Page, row = 0): Promise<void> {
  await pick(page, 'Upcoming', row);
  await openSlip(page);
  await acceptAnyOdds(page);
  await slipOf(page).getByRole('textbox', { name: 'Stake' }).fill('10');
  await slipOf(page).getByRole('button', { name: 'Place bet' }).click();
  await expect(slipOf(page).getByRole('status', { name: 'Bet placed' })).toBeVisible();
  await slipOf(page).getByRole('button', { name: 'Close' }).last().click();
}

/** The first pick of the bet costs so much from now on, whatever the match does. */
async function setOdds(control: Controls, bet: BetSystem, factor = 1): Promise<void> {
  const { eventId, eventBetTypeItemId, odds } = bet.betLines[0]!;
  const item = { id: eventBetTypeItemId, odds: Number((odds! * factor).toFixed(2)) };
  await control.changeEvent(eventId, {
    eventBetTypes: [{ id: Math.floor(eventBetTypeItemId! / 100), eventBetTypeItems: [item] }],
  });
}

const numberIn = async (place: Locator) => Number((await place.innerText()).replace(/[^\d.]/g, ''));

test('a bet stands in the history, is won or lost, and is booked under its reference @phone', async ({
  page,
  control,
}) => {
  const read = ownRecord(page);
  await page.goto('/sports');
  await logIn(page);
  await expect(inHeader(page, '250.00')).toBeVisible();
  await placeBet(page);
  const [bet] = await read<BetSystem[]>('reporting/history?skip=0&take=5');
  await setOdds(control, bet!);
  const before = (await control.requests('reporting/history')).length;
  await page.getByRole('link', { name: 'My bets' }).filter({ visible: true }).first().click();
  await expect(cards(page)).toHaveCount(1);
  await expect(cards(page)).toContainText(String(bet!.id));
  await expect(cards(page).getByRole('button', { name: 'Cash out' })).toContainText('9.50');
  expect(await control.requests('reporting/history')).toHaveLength(before + 1);

  await control.forward(10 * 86_400);
  await page.getByRole('button', { name: 'All', exact: true }).click();
  await expect(cards(page).first()).toContainText(/Final score: \d+ - \d+/);
  await expect(cards(page).first()).toContainText(/Won|Lost/);

  await page.goto('/myaccount/operations-history');
  const rows = page.getByRole('row').filter({ hasText: String(bet!.id) });
  await expect(rows.first()).toBeVisible();
  const operations = await read<AccountOperation[]>('reporting/operations?skip=0&take=100');
  const { balance } = await read<{ balance: number }>('profile/balance');
  const counted = operations.filter(({ status }) => status === 'Validated');
  expect(counted.reduce((sum, { amount }) => sum + amount, 0)).toBeCloseTo(balance, 2);
  await expect(inHeader(page, balance.toFixed(2))).toBeVisible();
  const shown = page.locator('tbody').filter({ hasText: String(bet!.id) });
  await expect(shown.last()).toContainText(/-€\s*10\.00/);
});
