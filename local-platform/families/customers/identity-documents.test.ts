import assert from 'node:assert/strict';
import { after, before, beforeEach, test } from 'node:test';
import type { CustomerInfo } from '../../../src/core/wire/customer.ts';
import { call, logIn } from '../../testing/call.ts';
import { type OpenPlatform, openPlatform } from '../../testing/open-platform.ts';

let platform: OpenPlatform;
let token: string;

before(async () => {
  platform = await openPlatform();
});
beforeEach(async () => {
  await platform.control('POST', 'reset', {});
  token = (await logIn(platform, 'demo-identity-none')).access_token;
});
after(() => platform.close());

async function upload(changes: Record<string, string> = {}, size = 20, type = 'image/jpeg'): Promise<unknown> {
  const form = new FormData();
  form.set('File', new File([new Uint8Array(size)], 'card.jpg', { type }));
  const parts = { Type: 'Identity', Name: 'IdentityCard', IsVerso: 'false', Format: type, ...changes };
  for (const [name, value] of Object.entries(parts)) form.set(name, value);
  const answer = await fetch(`${platform.address}customer/profile/identity-document`, {
    method: 'POST',
    headers: { Authorization: `Bearer ${token}` },
    body: form,
  });
  return answer.status === 200 ? 'taken' : ((await answer.json()) as { code: number }).code;
}

const handIn = async () => (await call(platform, 'PUT customer/profile/status', {}, token)).status;

test('documents are refused by their size, type, name and format', async () => {
  assert.equal(await upload({}, 5 * 1_048_576), 0);
  assert.equal(await upload({}, 5 * 1_048_576 - 1), 'taken');
  assert.equal(await upload({}, 7 * 1_048_576), 0);
  assert.equal(await upload({ Type: 'Income' }), 1);
  assert.equal(await upload({ Name: 'LibraryCard' }), 2);
  assert.equal(await upload({}, 20, 'image/gif'), 3);
});

test('with both sides of the required document, the identity is confirmed some minutes later', async () => {
  const me = async () => (await call<CustomerInfo>(platform, 'GET customer/authentication/me', undefined, token)).body;
  await upload();
  await upload({ Type: 'Address', Name: 'UtilityBill' });
  assert.equal(await handIn(), 400);
  await upload({ IsVerso: 'true' });
  assert.equal(await handIn(), 200);
  assert.equal((await me()).profile.profileStatus, 'ToBeVerified');

  await platform.control('POST', 'clock', { forward: 300 });
  token = (await logIn(platform, 'demo-identity-none')).access_token;
  const { state, profile } = await me();
  assert.deepEqual([state, profile.profileStatus], [3, 'Verified']);
});

const details: [what: string, change: object, status: number][] = [
  ['a day that does not exist', { birthdate: '1990-02-31T00:00:00.000Z' }, 400],
  ['a birth date with an hour', { birthdate: '1990-02-20T23:00:00.000Z' }, 400],
  ['a child', { birthdate: '2020-02-20T00:00:00.000Z' }, 400],
  ['101 letters', { zipCode: 'a'.repeat(101) }, 400],
  ['no street where one is required', { street: '' }, 400],
  ['another city and birth date', { city: 'a'.repeat(100), birthdate: '1990-02-20T00:00:00.000Z' }, 200],
];
for (const [what, change, status] of details) {
  test(`${status === 200 ? 'takes' : 'refuses'} ${what} in the profile`, async () => {
    assert.equal((await call(platform, 'PUT customer/profile', change, token)).status, status);
  });
}

test('a code runs out, and never frees a blacklisted customer', async () => {
  const reset = { login: 'demo', validationCode: '12345', newPassword: 'Meadow77' };
  await call(platform, 'POST customer/profile/lost-password', { login: 'demo', recaptchaToken: null });
  await platform.control('POST', 'clock', { forward: 31 * 60 });
  assert.equal((await call(platform, 'POST customer/profile/reset-password', reset)).body['code'], 1);
  await call(platform, 'POST customer/profile/lost-password', { login: 'demo', recaptchaToken: null });
  assert.equal((await call(platform, 'POST customer/profile/reset-password', reset)).status, 200);

  const { access_token } = await logIn(platform, 'demo-blacklisted');
  const validate = await call(platform, 'POST customer/profile/validate', { validationCode: '12345' }, access_token);
  assert.equal(validate.status, 400);
});
