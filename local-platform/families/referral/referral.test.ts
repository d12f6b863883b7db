import assert from 'node:assert/strict';
import { after, before, beforeEach, test } from 'node:test';
import type { CustomerInfo } from '../../../src/core/wire/customer.ts';
import type { RefereePage, ReferralDetails, ReferralEarning } from '../../../src/core/wire/referral.ts';
import { call, logIn } from '../../testing/call.ts';
import { type OpenPlatform, openPlatform } from '../../testing/open-platform.ts';
import { registration } from '../../testing/registration.ts';
import { comingSoccer, single } from '../../testing/slip.ts';

let platform: OpenPlatform;
before(async () => (platform = await openPlatform()));
beforeEach(() => platform.control('POST', 'reset', {}));
after(() => platform.close());

const readAs = async (login: string) => {
  const { access_token: token } = await logIn(platform, login);
  return async <T>(path: string) => (await call<T>(platform, `GET customer/${path}`, undefined, token)).body;
};

test('a request is taken once, and decided after three days by the identity', async () => {
  for (const [login, decided] of [
    ['demo', 'Validated'],
    ['demo-identity-rejected', 'Refused'],
  ] as const) {
    const { access_token: token } = await logIn(platform, login);
    const ask = (token: string) =>
      call(platform, 'POST customer/super-referrer/register', { email: 'amara@mail.example' }, token);
    const state = async () => (await (await readAs(login))<CustomerInfo>('authentication/me')).superReferrerState;
    assert.equal((await ask(token)).status, 200);
    assert.deepEqual([(await ask(token)).body['code'], await state()], [1, 'WaitingForValidation']);
    await platform.control('POST', 'clock', { forward: 3 * 86_400 });
    assert.equal(await state(), decided);
    const again = await ask((await logIn(platform, login)).access_token);
    assert.equal(again.status, decided === 'Refused' ? 200 : 400);
  }
});

test('a super-referrer has months of earnings and pages of friends, to be searched and sorted', async () => {
  const read = await readAs('demo-friends');
  const { directRefereesCount: count, referrerBalance } = await read<ReferralDetails>('reporting/referral/details');
  const months = await read<ReferralEarning[]>('reporting/referral/history');
  const sum = months.reduce((sum, { amount }) => sum + amount, 0);
  assert.ok(months.length >= 5 && sum > 0 && Math.abs(sum - referrerBalance) < 0.005);
  const list = (query: string) => read<RefereePage>(`reporting/super-referrer/history?skip=0&take=50${query}`);
  const sorted = await list('&sortField=DirectRevenue&sortDirection=Descending');
  const revenues = sorted.referees.map(({ directRevenue }) => directRevenue!);
  assert.equal(sorted.count, count);
  assert.deepEqual(
    revenues,
    revenues.toSorted((one, other) => other - one),
  );
  assert.deepEqual(
    (await list('&searchTerm=vandenb')).referees.map(({ firstName }) => firstName),
    ['Alexandra'],
  );
  // What friends do is nobody else's business.
  assert.equal((await (await readAs('demo'))<RefereePage>('reporting/super-referrer/history')).count, 0);
});

test('the bets of friends bring something once the third friend has registered', async () => {
  const [early, late] = await comingSoccer(platform);
  const earned = async () =>
    (await (await readAs('demo'))<ReferralDetails>('reporting/referral/details')).referrerBalance;
  const invite = async (place: number) => {
    const login = `+44770090014${place}`;
    const profile = { ...registration.profile, email: `friend${place}@mail.example` };
    const friend = { ...registration, login, referrerCode: 'CDZJTM', profile };
    assert.equal((await call(platform, 'POST customer/profile', friend)).status, 200);
    await platform.control('PATCH', `customers/${login}`, { state: 1, balance: 100 });
    const { access_token: token } = await logIn(platform, login, registration.password);
    return {
      bet: (on = early!) => call(platform, 'POST betting/betting', single(on, 10), token),
      balance: async () => (await call(platform, 'GET customer/profile/balance', undefined, token)).body['balance'],
    };
  };
  const [first, second] = [await invite(1), await invite(2)];
  for (const friend of [first, second]) assert.equal((await friend.bet()).status, 200);
  await platform.control('POST', 'clock', { forward: 1 });
  await invite(3);
  assert.equal(await earned(), 0);
  await first.bet(late);
  assert.equal(await earned(), 1);
  // What becomes of the bets before does not count either.
  await platform.control('PATCH', `events/${early!.id}`, { state: 'Cancelled' });
  assert.deepEqual([await second.balance(), await earned()], [100, 1]);
});
