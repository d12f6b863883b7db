import assert from 'node:assert/strict';
import { after, before, beforeEach, test } from 'node:test';
import type { AccountOperation, InstantGameHistoryEntry } from '../../../src/core/wire/account-history.ts';
import type { InstantGameTransaction, InstantGameTransactionRequest } from '../../../src/core/wire/betting.ts';
import type { CustomerInfo } from '../../../src/core/wire/customer.ts';
import { depositLimit } from '../../core/limits.ts';
import { penalty, rondivo } from '../../games/cards.ts';
import type { OwnGame } from '../../games/own-game.ts';
import { roulette } from '../../games/roulette.ts';
import { FIELDS, spinAndWin } from '../../games/spin-and-win.ts';
import { call, logIn } from '../../testing/call.ts';
import { type OpenPlatform, openPlatformAt } from '../../testing/open-platform.ts';
import { randomFrom } from '../../world/random.ts';

let platform: OpenPlatform;
let token: string;

before(async () => (platform = await openPlatformAt('2026-06-17T18:20:00Z')));
beforeEach(async () => {
  await platform.control('POST', 'reset', {});
  token = (await logIn(platform, 'demo')).access_token;
});
after(() => platform.close());

type Answer = InstantGameTransaction & { code?: number };
const play = (
  instantGameName: InstantGameTransactionRequest['instantGameName'],
  selection: Record<string, number>,
  changes: Partial<InstantGameTransactionRequest> = {},
  as: string | undefined = token,
) => {
  const stake = Object.values(selection).reduce((sum, one) => sum + one, 0);
  const round = { instantGameMode: 1, instantGameName, stake, selection, ...changes };
  return call<Answer>(platform, 'POST betting/instantgames/create-transaction', round, as);
};
const read = async <T>(path: string) => (await call<T>(platform, `GET customer/${path}`, undefined, token)).body;
const balance = async () => (await read<CustomerInfo>('profile/balance')).balance;
const rounds = () => read<InstantGameHistoryEntry[]>('reporting/instant-games-history');

for (const [name, drawn, selection, earning, shown] of [
  ['SpinAndWin', 5, { 5: 2, 40: 1 }, 10, ({ position }) => assert.equal(FIELDS[position as number], 5)],
  ['Roulette', 7, { 7: 1, 13: 5, 15: 5 }, 22, (result) => assert.deepEqual(result, { number: 7, color: 'Red' })],
  ['Roulette', 0, { 13: 1, 14: 1, 15: 1, 16: 1 }, 0, (result) => assert.equal(result['color'], 'Green')],
  [
    'Penalty',
    5,
    { 0: 1 },
    5,
    ({ selectionResult }) => {
      const [gain, ...balls] = (selectionResult as number[]).toReversed();
      assert.deepEqual([gain, balls.filter((ball) => ball === gain).length], [5, 2]);
    },
  ],
] as [
  InstantGameTransactionRequest['instantGameName'],
  number,
  Record<string, number>,
  number,
  (result: Record<string, unknown>) => void,
][]) {
  test(`${name} pays ${earning} for ${JSON.stringify(selection)} on ${drawn}`, async () => {
    await platform.control('PUT', `games/${name}`, { drawn });
    const { body } = await play(name, selection);
    shown(body.result);
    assert.deepEqual([body.state, body.paidAmount], [earning ? 'Won' : 'Lost', earning]);
    const [round] = await rounds();
    assert.deepEqual([round!.id, round!.state, round!.earning], [body.id, body.state, earning]);
    assert.equal(await balance(), 250 - round!.totalStake + earning);
    const operations = await read<AccountOperation[]>('reporting/operations?take=100');
    assert.equal(
      operations.reduce((sum, { amount, status }) => sum + (status === 'Cancelled' ? 0 : amount), 0).toFixed(2),
      (await balance()).toFixed(2),
    );
  });
}

for (const [decision, drawn, paid] of [
  ['kept', { doubleOrQuit: false }, 3],
  ['doubled', { doubleOrQuit: true, doubled: true }, 6],
  ['lost again', { doubleOrQuit: true, doubled: false }, 0],
] as const) {
  test(`a win at Rondivo is ${decision}, once`, async () => {
    await platform.control('PUT', 'games/Rondivo', { drawn: 3, ...drawn });
    const { body } = await play('Rondivo', { 0: 1 });
    assert.deepEqual([body.state, body.result['payableAmount'], await balance()], ['Pending', 3, 249]);
    const decide = () =>
      call<{ instantGameTransaction: Answer }>(
        platform,
        'POST betting/instantgames/update-rondivo-transaction',
        { id: body.id, doubleOrQuit: drawn.doubleOrQuit },
        token,
      );
    assert.equal((await decide()).body.instantGameTransaction.state, paid ? 'Won' : 'Lost');
    assert.equal((await decide()).status, 400);
    assert.equal(await balance(), 249 + paid);
  });
}

test('a win at Rondivo that nobody decides is kept when its time is up', async () => {
  await platform.control('PUT', 'games/Rondivo', { drawn: 100 });
  await play('Rondivo', { 0: 2 });
  await platform.control('POST', 'clock', { forward: 179 });
  assert.deepEqual([await balance(), (await rounds())[0]!.state], [248, 'Pending']);
  await platform.control('POST', 'clock', { forward: 1 });
  assert.deepEqual([await balance(), (await rounds())[0]!.state], [448, 'Won']);
});

test('a demo round books nothing, for visitors too, who stake what they like', async () => {
  assert.equal((await play('Penalty', { 0: 1 }, { instantGameMode: 0 }, '')).status, 200);
  assert.equal((await play('Roulette', { 3: 5000 }, { instantGameMode: 0 }, '')).status, 200);
  const before = await rounds();
  await play('Roulette', { 3: 50 }, { instantGameMode: 0 });
  assert.deepEqual([await balance(), await rounds()], [250, before]);
});

for (const [name, code, round] of [
  ['a sum that is not that of the cases', 5, () => play('Roulette', { 3: 5 }, { stake: 4 })],
  ['a case that the game does not have', 5, () => play('SpinAndWin', { 3: 5 })],
  ['more than the game takes', 5, () => play('Roulette', { 3: 501 })],
  ['a price that the card does not have', 5, () => play('Penalty', { 0: 2 })],
  ['a negative amount', 8, () => play('Roulette', { 3: 5, 4: -4 })],
  ['more than the balance', 10, () => play('Roulette', { 3: 251 })],
  [
    'somebody who takes a break',
    7,
    async () => play('Penalty', { 0: 1 }, {}, (await logIn(platform, 'demo-break')).access_token),
  ],
] as const) {
  test(`refuses ${name}, and books nothing`, async () => {
    const { status, body } = await round();
    assert.deepEqual([status, body.code, await balance()], [400, code, 250]);
  });
}

test('refuses what a limit no longer allows, and more rounds than hands can play', async () => {
  const limit = { ...depositLimit(0), scope: 'Betting', betCategoryType: 'InstantGame' };
  await platform.control('PATCH', 'customers/demo', { limits: [limit] });
  assert.equal((await play('Penalty', { 0: 1 })).body.code, 6);
  const answers = await Promise.all(
    Array.from({ length: 30 }, () => play('Roulette', { 3: 1 }, { instantGameMode: 0 })),
  );
  assert.ok(answers.every(({ status }) => status === 200));
  for (let round = 0; round < 29; round++) await play('Penalty', { 0: 1 });
  assert.equal((await play('Penalty', { 0: 1 })).status, 429);
});

/** What comes back of the stakes over a very long time. */
const returns: [name: string, game: OwnGame, selection: Record<string, number>, share: number][] = [
  ['Spin and Win', spinAndWin, { 10: 1 }, 40 / 45],
  ['Roulette', roulette, { 5: 1 }, 12 / 13],
  ['Roulette, colours', roulette, { 14: 1 }, 12 / 13],
  ['Penalty', penalty, { 0: 1 }, 0.903],
  ['Rondivo', rondivo, { 0: 1 }, 0.897],
];
test('the games return what their rules say', () => {
  for (const [name, game, selection, share] of returns) {
    const random = randomFrom(7);
    const played = 100_000;
    let earned = 0;
    for (let round = 0; round < played; round++) earned += game.play(game.draw(random), selection, random).earning;
    assert.ok(Math.abs(earned / played - share) < 0.06, `${name}: ${earned / played}`);
  }
});
