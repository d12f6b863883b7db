import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { CustomerInfo } from '../../../src/core/wire/customer.ts';
import type { SelfLimitation } from '../../../src/core/wire/responsible-gambling.ts';
import { call, logIn } from '../../testing/call.ts';
import { openPlatform } from '../../testing/open-platform.ts';
import { comingSoccer, single } from '../../testing/slip.ts';

const DAY = 86_400;
const SPORTS = 3;

async function open(login: string) {
  const platform = await openPlatform();
  await platform.control('PATCH', 'sessions', { lifetime: 3 * DAY });
  const { access_token: token } = await logIn(platform, login);
  const ask = <T = { code?: number }>(line: Parameters<typeof call>[1], body?: unknown) =>
    call<T>(platform, line, body, token);
  const save = (...amounts: [betCategoryId: number | null, amount: unknown][]) =>
    ask('PUT customer/responsible-gambling/self-limitations', {
      selfLimitations: amounts.map(([betCategoryId, amount]) => ({
        betCategoryId,
        amount,
        scope: betCategoryId ? 'Betting' : 'Deposit',
      })),
      profileType: 'Custom',
    });
  const limits = async () => {
    const { body } = await ask<SelfLimitation[]>('GET customer/responsible-gambling/self-limitations');
    return body.map(({ betCategoryType, amount }) => [betCategoryType ?? null, amount]);
  };
  const bet = async (stake: number) =>
    (await ask('POST betting/betting', single((await comingSoccer(platform))[0]!, stake))).body.code;
  return { platform, ask, save, limits, bet };
}

test('a lower limit holds at once, a higher one after a day', async () => {
  const { platform, save, limits, bet } = await open('demo');
  await save([SPORTS, 200], [null, 100]);
  const first = [
    ['SportsFixedOdds', 200],
    [null, 100],
  ];
  assert.deepEqual(await limits(), first);
  assert.equal(await bet(11), 76);
  assert.equal(await bet(10), undefined);

  await save([SPORTS, 300], [null, 50]);
  const raised = [
    ['SportsFixedOdds', 200],
    ['SportsFixedOdds', 300],
    [null, 50],
  ];
  assert.deepEqual(await limits(), raised);
  assert.equal(await bet(1), 76);
  // Whoever saves the same once more does not wait longer for it.
  await platform.control('POST', 'clock', { forward: DAY / 2 });
  await save([SPORTS, 300]);
  await platform.control('POST', 'clock', { forward: DAY / 2 });
  assert.deepEqual((await limits())[0], ['SportsFixedOdds', 300]);
  assert.equal(await bet(1), undefined);
  await platform.close();
});

test('a limit of 0, as ready-made profiles may have, closes a kind of bet', async () => {
  const { platform, save, limits, bet } = await open('demo');
  assert.equal((await save([SPORTS, 0], [null, 100])).status, 200);
  assert.deepEqual((await limits())[0], ['SportsFixedOdds', 0]);
  assert.equal(await bet(1), 76);
  await platform.close();
});

test('wrong amounts change nothing at all', async () => {
  const { platform, save, limits } = await open('demo-limit');
  for (const wrong of [null, '50', 9, 10_001, 20.005]) {
    assert.equal((await save([SPORTS, 20], [null, wrong])).status, 400);
  }
  assert.equal((await save([7, 20])).status, 400);
  assert.deepEqual(await limits(), [[null, 100]]);
  await platform.close();
});

test('during a break nobody bets or deposits, and it can be neither shortened nor replaced', async () => {
  const { platform, ask, bet } = await open('demo');
  const take = async (date: unknown) => (await ask('PUT customer/responsible-gambling/self-exclusion', { date })).body;
  const record = async () => (await ask<CustomerInfo>('GET customer/authentication/me?onlogin=false')).body;
  assert.equal((await take(undefined)).code, 0);
  assert.equal((await take(new Date(Date.now() - 1000).toISOString())).code, 0);
  assert.equal((await record()).selfExclusionEndDate, null);

  const end = new Date(Date.now() + DAY * 1000).toISOString();
  await take(end);
  assert.equal((await take(null)).code, -1);
  const { selfExclusionEndDate, depositsAllowed, withdrawalsAllowed } = await record();
  assert.deepEqual([selfExclusionEndDate, depositsAllowed, withdrawalsAllowed], [end, false, true]);
  assert.equal(await bet(1), 77);
  await platform.control('POST', 'clock', { forward: DAY });
  assert.equal(await bet(1), undefined);
  await take(null);
  assert.equal((await record()).selfExclusionEndDate?.slice(0, 4), '9999');
  await platform.close();
});
