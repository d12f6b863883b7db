import assert from 'node:assert/strict';
import { after, before, beforeEach, test } from 'node:test';
import type { CustomerInfo } from '../../../src/core/wire/customer.ts';
import type { RefereePage, ReferralDetails, ReferralEarning } from '../../../src/core/wire/referral.ts';
import { call, logIn } from '../../testing/call.ts';
import { type OpenPlatform, openPlatform } from '../../testing/open-platform.ts';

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
