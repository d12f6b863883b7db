import assert from 'node:assert/strict';
import { after, before, test } from 'node:test';
import type { LoyaltyItemCode, LoyaltyOverview } from '../../../src/core/wire/loyalty.ts';
import { call, logIn } from '../../testing/call.ts';
import { type OpenPlatform, openPlatform } from '../../testing/open-platform.ts';

const DAY = 86_400;
let platform: OpenPlatform;
before(async () => (platform = await openPlatform()));
after(() => platform.close());

test('points come from settled stakes, decide the status, and leave with exchanges', async () => {
  const read = async (token: string) =>
    (await call<LoyaltyOverview>(platform, 'GET customer/loyalty', undefined, token)).body;
  const demo = await read((await logIn(platform, 'demo')).access_token);
  // 190.00 are staked and settled, the free bets cost nothing.
  assert.equal(demo.loyalty.totalPoints, 19);

  const { access_token } = await logIn(platform, 'demo-points');
  const { loyalty, loyaltyRedeemables: shop } = await read(access_token);
  assert.deepEqual(
    [loyalty.totalPoints, loyalty.currentStatus?.name, loyalty.nextStatus?.name],
    [800, 'Silver', 'Gold'],
  );
  const exchange = (price: number) =>
    call<LoyaltyItemCode & { code: string | number }>(
      platform,
      `POST customer/loyalty/redeemable/${shop.find((one) => one.price === price)?.id}`,
      null,
      access_token,
    );
  assert.equal((await exchange(300)).body.code, 8);
  assert.equal((await exchange(1500)).body.code, 4);
  assert.equal((await exchange(100)).body, null);
  const { body: gift } = await exchange(640);
  assert.match(String(gift.code), /^KINO-\w{4}$/);
  const after = await read(access_token);
  assert.deepEqual([after.loyalty.totalPoints, after.loyalty.monthlyPoints], [60, loyalty.monthlyPoints]);
  assert.deepEqual(after.changeItemCodes, [gift]);
  const { body: sums } = await call(platform, 'GET customer/profile/balance', undefined, access_token);
  assert.equal(sums['balance'], 55);
});

test('during a break points buy nothing, and afterwards they do again', async () => {
  await platform.control('POST', 'reset', {});
  const selfExclusionEndDate = new Date(Date.now() + DAY * 1000).toISOString();
  await platform.control('PATCH', 'customers/demo-points', { selfExclusionEndDate });
  const exchange = async () => {
    const { access_token: token } = await logIn(platform, 'demo-points');
    const { body } = await call<{ code: number } | null>(platform, 'POST customer/loyalty/redeemable/1', null, token);
    const { body: sums } = await call(platform, 'GET customer/profile/balance', undefined, token);
    return [body?.code, sums['loyaltyBalance']];
  };
  assert.deepEqual(await exchange(), [8, 800]);
  await platform.control('POST', 'clock', { forward: DAY });
  const [code, left] = await exchange();
  assert.ok(code === undefined && Number(left) < 800);
});
