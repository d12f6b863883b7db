import assert from 'node:assert/strict';
import { after, before, test } from 'node:test';
import type { AccountOperation, InstantGameHistoryEntry } from '../../../src/core/wire/account-history.ts';
import type { CustomerInfo } from '../../../src/core/wire/customer.ts';
import type { BetSystem, TicketCheckResult, TopWinBet } from '../../../src/core/wire/placed-bet.ts';
import { call, logIn } from '../../testing/call.ts';
import { type OpenPlatform, openPlatformAt } from '../../testing/open-platform.ts';
import { periodOf } from './month.ts';

let platform: OpenPlatform;

before(async () => (platform = await openPlatformAt('2026-06-17T18:20:00Z')));
after(() => platform.close());

/** The last instants of the months before, and the last 31 days. */
const MONTHS = [
  '',
  ...Array.from({ length: 13 }, (_one, back) => new Date(Date.UTC(2026, 5 - back, 0, 22) - 1).toISOString()),
];

async function everything<Entry>(path: string, token: string, size: number, month = ''): Promise<Entry[]> {
  const list: Entry[] = [];
  for (;;) {
    const address = `GET customer/reporting/${path}?skip=${list.length}&take=${size}${month}` as const;
    const { body } = await call<Entry[]>(platform, address, undefined, token);
    list.push(...body);
    if (body.length < size) return list;
  }
}

for (const login of ['demo', '+33639980145', 'demo-low', 'demo-winner', 'demo-history']) {
  test(`the operations of ${login} add up to the balance, and each of a bet names it`, async () => {
    const { access_token: token } = await logIn(platform, login);
    const operations = await everything<AccountOperation>('operations', token, 10);
    const { balance } = (await call<CustomerInfo>(platform, 'GET customer/profile/balance', undefined, token)).body;
    const counted = operations.filter(({ status }) => status === 'Validated');
    assert.equal(Number(counted.reduce((sum, { amount }) => sum + amount, 0).toFixed(2)), balance);
    const bets = new Set<string>();
    for (const month of MONTHS) {
      const found = await everything<BetSystem>('history', token, 5, month && `&endDate=${month}`);
      for (const { id } of found) bets.add(String(id));
    }
    const placed = operations.filter(({ type }) => type === 'BetPlaced').map(({ operationRef }) => operationRef);
    assert.deepEqual([...bets].sort(), placed.sort());
  });
}

test('where money has no decimals, a year of it is paid in whole units', async () => {
  await platform.control('POST', 'reset', {});
  await platform.control('PUT', 'operator', { code: 'bc' });
  const { access_token: token } = await logIn(platform, 'demo-history');
  const { balance } = (await call<CustomerInfo>(platform, 'GET customer/profile/balance', undefined, token)).body;
  const operations = await everything<AccountOperation>('operations', token, 10);
  assert.deepEqual([balance, operations.filter(({ amount }) => !Number.isInteger(amount))], [320, []]);
  await platform.control('POST', 'reset', {});
});

test('one customer has a year with every kind of bet, game and operation', async () => {
  const { access_token: token } = await logIn(platform, 'demo-history');
  const recent = await everything<BetSystem>('history', token, 5);
  const kinds = (list: readonly string[]): number => new Set(list).size;
  assert.equal(kinds(recent.map(({ state }) => state)), 10);
  assert.equal(kinds(recent.map(({ betCategory }) => betCategory)), 5);
  assert.equal(recent.filter(({ state }) => state === 'Pending').length, 8);
  const games = await everything<InstantGameHistoryEntry>('instant-games-history', token, 5);
  assert.equal(kinds(games.map(({ provider, instantGameName }) => provider + instantGameName)), 16);
  assert.equal(kinds((await everything<AccountOperation>('operations', token, 10)).map(({ type }) => type)), 8);
});

test('the announced bets stand in the history', async () => {
  const { access_token: token } = await logIn(platform, 'demo-winner');
  const { body } = await call<CustomerInfo>(platform, 'GET customer/authentication/me?onlogin=true', undefined, token);
  const announced = body.notificationInformations!.betSystems!.betSystems;
  const history = await everything<BetSystem>('history', token, 5);
  assert.deepEqual(announced.map(({ id }) => id).sort(), history.map(({ id }) => id).sort());
});

test('a ticket is told only to whoever has its PIN code', async () => {
  const check = (ticketNumber: string, pinCode: string) =>
    fetch(`${platform.address}customer/reporting/ticket`, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify({ ticketNumber, pinCode }),
    });
  for (let place = 0; place < 16; place++) {
    const answer = await check(String(10_020_001 + place), String(4001 + place));
    const { state, betSystems } = (await answer.json()) as TicketCheckResult;
    assert.ok(state.startsWith(betSystems[0]!.state.replace(/ed$/, '')), `${state} ${betSystems[0]!.state}`);
  }
  assert.equal(await (await check('10020001', '4002')).text(), '');
});

test('the latest big wins were won', async () => {
  const wins = await platform.get<TopWinBet[]>('betting/betting/top-winning');
  assert.equal(wins.length, 10);
  assert.ok(wins.every(({ paidAmount, betSystem }) => paidAmount > 10 && betSystem!.state === 'Won'));
});

const months: [name: string, last: string | undefined, from: string][] = [
  [
    'a month in the operator’s zone, over a change of its clocks',
    '2026-10-31T22:59:59.999Z',
    '2026-09-30T22:00:00.000Z',
  ],
  ['a month far in the west', '2026-12-01T07:59:59.999Z', '2026-11-01T08:00:00.000Z'],
  ['a month far in the east', '2026-11-30T10:59:59.999Z', '2026-10-31T11:00:00.000Z'],
  ['no month: 31 days', undefined, '2026-12-05T12:00:00.000Z'],
];
for (const [name, last, from] of months) {
  test(`a history can be asked for ${name}`, () => {
    const period = periodOf(last ? Date.parse(last) : undefined, Date.parse('2027-01-05T12:00:00Z'), 'Europe/Paris');
    assert.equal(new Date(period.from).toISOString(), from);
  });
}
