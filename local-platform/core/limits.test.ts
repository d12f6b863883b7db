import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { ResponsibleGamblingData, SelfLimitation } from '../../src/core/wire/responsible-gambling.ts';
import { call, logIn } from '../testing/call.ts';
import { openPlatform } from '../testing/open-platform.ts';
import { comingSoccer, single } from '../testing/slip.ts';
import { currentLimits, depositLimit, limitOf } from './limits.ts';

test('a limit holds until its change begins, and is listed before it', () => {
  const first = depositLimit(100);
  const later: SelfLimitation = { ...first, id: 2, amount: 200, startDate: new Date(5000).toISOString() };
  const betting: SelfLimitation = { ...first, id: 3, amount: 30, scope: 'Betting', betCategoryType: 'DrawGame' };
  const limits = [later, first, betting];
  const at = (now: number) => [currentLimits(limits, now).map(({ id }) => id), limitOf('Deposit', limits, now)];
  assert.deepEqual(at(4999), [[1, 2, 3], 100]);
  assert.deepEqual(at(5000), [[2, 3], 200]);
  assert.deepEqual([limitOf('DrawGame', limits, 0), limitOf('SportsFixedOdds', limits, 0)], [30, undefined]);
});

test('what was paid in and staked counts for thirty days', async () => {
  const platform = await openPlatform();
  const { access_token: token, refresh_token } = await logIn(platform, 'demo-limit');
  const read = async <T>(path: string, by = token) =>
    (await call<T>(platform, `GET customer/responsible-gambling${path}`, undefined, by)).body;
  const [limit] = await read<SelfLimitation[]>('/self-limitations');
  await call(platform, 'POST betting/betting', single((await comingSoccer(platform))[0]!, 10), token);
  const { deposit, sportStake, drawGameStake } = await read<ResponsibleGamblingData>('');
  assert.deepEqual([limit!.amount, deposit, sportStake, drawGameStake], [100, 100, 80, 0]);

  await platform.control('POST', 'clock', { forward: 20 * 86_400 });
  const { body } = await call<{ access_token: string }>(
    platform,
    'POST customer/authentication/refresh',
    refresh_token,
  );
  assert.equal((await read<ResponsibleGamblingData>('', body.access_token)).deposit, 40);
  await platform.close();
});
