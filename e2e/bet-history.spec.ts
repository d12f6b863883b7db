import type { Locator, Page } from '@playwright/test';
import type { AccountOperation } from '../src/core/wire/account-history.ts';
import type { BetSystem } from '../src/core/wire/placed-bet.ts';
import { expectNoBarriers } from './support/barriers.ts';
import { logIn } from './support/log-in.ts';
import { ownRecord } from './support/own-record.ts';
import { type Controls, expect, returningVisitor, test } from './support/site.ts';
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

test('the list is whole when bets are placed and ended between two pages, through every month', async ({
  page,
  control,
  browser,
  address,
}) => {
  test.setTimeout(240_000);
  const read = ownRecord(page);
  await openBets(page, 'demo-history');
  await expect(cards(page)).toHaveCount(5);

  const elsewhere = await browser.newPage({ baseURL: address, storageState: returningVisitor(address) });
  await elsewhere.goto('/sports');
  await logIn(elsewhere, 'demo-history');
  await expect(inHeader(elsewhere, '320.00')).toBeVisible();
  await placeBet(elsewhere);
  await elsewhere.close();
  const [, second] = await read<BetSystem[]>('reporting/history?skip=0&take=5&betState=Pending');
  await setOdds(control, second!);
  await cards(page)
    .filter({ hasText: String(second!.id) })
    .getByRole('button', { name: 'Cash out' })
    .click();
  await popin(page).getByRole('switch').click();
  await popin(page).getByRole('button', { name: 'Cash out' }).click();
  await popin(page).getByText('The money is in your balance').waitFor();
  await popin(page).getByRole('button', { name: 'Close' }).click();
  await expectWhole(page, await read<BetSystem[]>('reporting/history?skip=0&take=99&betState=Pending'));

  await page.getByRole('button', { name: 'All', exact: true }).click();
  const period = page.getByRole('button', { name: 'Period' });
  await period.click();
  const months = await page.getByRole('option').count();
  await page.keyboard.press('Escape');
  expect(months).toBe(13);
  for (let place = 1; place < months; place++) {
    const answer = page.waitForResponse(/reporting\/history\?skip=0/);
    await period.click();
    await page.getByRole('option').nth(place).click();
    const end = new URL((await answer).url()).searchParams.get('endDate');
    await expectWhole(page, await read<BetSystem[]>(`reporting/history?skip=0&take=99&endDate=${end}`));
  }
});

/** Opens all pages, and expects exactly the given bets. */
async function expectWhole(page: Page, bets: BetSystem[]): Promise<void> {
  const end = page.getByText(bets.length ? 'That is all for this period.' : 'Nothing to show here.');
  const more = page.locator('kq-history-end').getByRole('button', { name: 'Show more' });
  for (;;) {
    await end.or(more).first().waitFor();
    if (await end.isVisible()) break;
    const count = await cards(page).count();
    await more.click();
    await expect.poll(async () => (await cards(page).count()) > count || (await end.isVisible())).toBe(true);
  }
  const shown = (await cards(page).allInnerTexts()).map((text) => Number(/Ref\.\s*(\d+)/.exec(text)?.[1]));
  expect(shown).toEqual(bets.map(({ id }) => id));
}

test('a bet is shared by its code, and placed again over other picks after a question', async ({
  page,
  browser,
  address,
}) => {
  const read = ownRecord(page);
  await page.goto('/sports');
  await logIn(page, 'demo-history');
  await expect(inHeader(page, '320.00')).toBeVisible();
  await pick(page, 'Upcoming', 3);
  await page.getByRole('link', { name: 'My bets' }).filter({ visible: true }).first().click();
  const card = cards(page).nth(1);
  const [, bet] = await read<BetSystem[]>('reporting/history?skip=0&take=5&betState=Pending');
  await card.getByRole('button', { name: 'Bet code' }).click();
  const link = page
    .getByRole('dialog')
    .getByText(/betcode=\d+/)
    .or(page.getByRole('dialog').locator('input'))
    .first();
  const text = (await link.textContent()) || (await link.inputValue());
  const friend = await browser.newPage({ baseURL: address, storageState: returningVisitor(address) });
  await friend.goto(`/?betcode=${/\d{8}/.exec(text)![0]}`);
  for (const line of bet!.betLines) await expect(slipOf(friend)).toContainText(line.homeTeamName!);
  await friend.close();
  await page.keyboard.press('Escape');

  await card.getByRole('button', { name: 'Bet again' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Bet again' }).click();
  await expect(page).toHaveURL('/sports');
  for (const line of bet!.betLines) await expect(slipOf(page)).toContainText(line.homeTeamName!);
  await expect(slipOf(page).locator('kq-match-bet-line-header')).toHaveCount(bet!.betLines.length);
});

const lists = [
  { path: 'reporting/history', page: 'history', entry: 'kq-bet-system', first: 5 },
  { path: 'reporting/operations', page: 'operations-history', entry: 'kq-operations-history tbody', first: 10 },
  {
    path: 'reporting/instant-games-history',
    page: 'instant-games-history',
    entry: 'kq-instantgame-transaction-result',
    first: 5,
  },
];
for (const { path, page: name, entry, first } of lists) {
  test(`the page "${name}" says that it could not load, and loads when asked again`, async ({ page, control }) => {
    await page.goto('/sports');
    await logIn(page, 'demo-history');
    await expect(inHeader(page, '320.00')).toBeVisible();
    await control.answer({ path, method: 'GET', status: 500, times: 1 });
    await page.goto(`/myaccount/${name}`);
    const again = page.locator('kq-history-end').getByRole('alert').getByRole('button');
    await again.click();
    await expect(page.locator(entry)).toHaveCount(first);

    await control.answer({ path, method: 'GET', status: 500, times: 1 });
    const more = page.locator('kq-history-end').getByRole('button', { name: 'Show more' });
    await more.focus();
    await more.press('Enter');
    await again.waitFor();
    await expect(page.locator(entry)).toHaveCount(first);
    await again.press('Enter');
    await expect.poll(() => page.locator(entry).count()).toBeGreaterThan(first);
    await expect(page.locator('kq-history-end').locator(':focus').or(page.locator('kq-history-end:focus'))).toHaveCount(
      1,
    );
    await expectNoBarriers(page, 'kq-account-content');
  });
}
