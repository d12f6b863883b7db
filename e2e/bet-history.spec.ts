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

test.describe('a cash-out', () => {
  const cases = [
    { name: 'that is pressed twice', answer: null, paid: true },
    { name: 'whose answer comes late', answer: { delayMs: 14_000, times: 1 }, paid: true },
    { name: 'whose answer is lost', answer: { drop: true, times: 3 }, paid: true },
    { name: 'that meets a fault of the platform', answer: { status: 500, times: 1 }, paid: false },
    { name: 'that is answered by a page of somebody else', answer: { body: '<html></html>', times: 1 }, paid: false },
  ];
  for (const { name, answer, paid } of cases) {
    test(`${name} is ${paid ? 'paid once' : 'not paid, and can be tried again'}`, async ({ page, control }) => {
      const read = ownRecord(page);
      await openBets(page, 'demo-history');
      await expect(inHeader(page, '320.00')).toBeVisible();
      const bet = (await read<BetSystem[]>('reporting/history?skip=0&take=1&betState=Pending'))[0]!;
      // What the market does meanwhile is another matter.
      await popinOf(page, bet, control);
      if (answer) await control.answer({ path: 'betting/cashout', method: 'POST', ...answer });
      const press = popin(page).getByRole('button', { name: 'Cash out' });
      await press.dblclick();
      if (!paid) {
        await expect(popin(page).getByRole('alert')).toContainText('was not confirmed', { timeout: 40_000 });
        expect(await movementsOf(read, bet)).toHaveLength(1);
        await press.click();
      }
      await expect(popin(page)).toContainText('The money is in your balance', { timeout: 40_000 });
      const [paidOut, ...others] = await movementsOf(read, bet);
      expect(others).toHaveLength(1);
      await expect(inHeader(page, (320 + paidOut!.amount).toFixed(2))).toBeVisible();
      await popin(page).getByRole('button', { name: 'Close' }).click();
      await expect(page.getByText(`Ref. ${bet.id}`)).toHaveCount(0);
      await expect(cards(page)).toHaveCount(5);
    });
  }

  test('asks again when the odds have moved, and pays what it has said', async ({ page, control }) => {
    const read = ownRecord(page);
    await openBets(page, 'demo-history');
    const bet = (await read<BetSystem[]>('reporting/history?skip=0&take=1&betState=Pending'))[0]!;
    await popinOf(page, bet, control);
    await setOdds(control, bet, 2);
    const press = popin(page).getByRole('button', { name: 'Cash out' });
    await press.click();
    await expect(popin(page).getByRole('alert')).toContainText('The offer has changed');
    const offer = popin(page).locator('kq-currency');
    await expect(offer).not.toContainText((bet.totalStake * 0.95).toFixed(2));
    const shown = await numberIn(offer);
    await expectNoBarriers(page, '[role=dialog]');
    await press.click();
    await expect(popin(page)).toContainText('The money is in your balance');
    expect((await movementsOf(read, bet))[0]!.amount).toBe(shown);
  });

  test('goes on when the customer leaves the page, and tells what became of it', async ({ page, control }) => {
    const read = ownRecord(page);
    await openBets(page, 'demo-history');
    const bet = (await read<BetSystem[]>('reporting/history?skip=0&take=1&betState=Pending'))[0]!;
    await popinOf(page, bet, control);
    await control.answer({ path: 'betting/cashout', method: 'POST', delayMs: 3000, times: 1 });
    await popin(page).getByRole('button', { name: 'Cash out' }).click();
    await page.goBack();
    await expect(page).toHaveURL('/sports');
    await expect(page.getByRole('dialog')).toContainText('The money is in your balance');
    expect(await movementsOf(read, bet)).toHaveLength(2);
  });
});

/** Opens the question for the bet, whose odds stand as they were when it was placed. */
async function popinOf(page: Page, bet: BetSystem, control: Controls): Promise<void> {
  await setOdds(control, bet);
  await page.getByRole('button', { name: 'Pending' }).click();
  const card = cards(page).filter({ hasText: String(bet.id) });
  const offer = (bet.totalStake * 0.95).toFixed(2);
  await card.getByRole('button', { name: 'Cash out' }).filter({ hasText: offer }).click();
}

/** Newest first: what was paid, and the stake. */
async function movementsOf(read: ReturnType<typeof ownRecord>, { id }: BetSystem): Promise<AccountOperation[]> {
  const operations = await read<AccountOperation[]>('reporting/operations?skip=0&take=50');
  return operations.filter(({ operationRef }) => operationRef === String(id));
}
