import assert from 'node:assert/strict';
import { after, before, beforeEach, test } from 'node:test';
import type { TokenResponse } from '../../../src/core/wire/customer.ts';
import { call, logIn } from '../../testing/call.ts';
import { type OpenPlatform, openPlatform } from '../../testing/open-platform.ts';

let platform: OpenPlatform;
const me = (token: string) => call(platform, 'GET customer/authentication/me?onlogin=false', undefined, token);
const renew = (token: string) => call<TokenResponse>(platform, 'POST customer/authentication/refresh', token);

before(async () => {
  platform = await openPlatform();
});
beforeEach(() => platform.control('POST', 'reset', {}));
after(() => platform.close());

test('an access token runs out with the platform’s clock, and its refresh token serves once', async () => {
  await platform.control('PATCH', 'sessions', { lifetime: 20 });
  const first = await logIn(platform, 'demo');
  assert.equal(first.expiresIn, 20);
  await platform.control('POST', 'clock', { forward: 21 });

  const refused = await me(first.access_token);
  assert.equal(refused.status, 401);
  assert.ok('correlationId' in refused.body && !('code' in refused.body));

  const second = await renew(first.refresh_token);
  assert.equal((await me(second.body.access_token)).status, 200);
  assert.equal((await renew(first.refresh_token)).status, 401);
  assert.equal((await renew(second.body.refresh_token)).status, 200);
});

test('a stale token is refused also where nobody needs to be logged in', async () => {
  assert.equal((await call(platform, 'GET customer/messages')).status, 200);
  assert.equal((await call(platform, 'GET customer/messages', undefined, 'unknown')).status, 401);
});

test('a logout and an end by force leave nothing to renew', async () => {
  const ended = await logIn(platform, 'demo');
  const other = await logIn(platform, 'demo');
  await platform.control('POST', 'clock', { forward: 400 });
  assert.equal((await call(platform, 'POST customer/authentication/logout', {}, ended.access_token)).status, 200);
  assert.equal((await renew(ended.refresh_token)).status, 401);

  const renewed = (await renew(other.refresh_token)).body;
  await platform.control('DELETE', 'customers/demo/sessions', {});
  assert.equal((await me(renewed.access_token)).status, 401);
  assert.equal((await renew(renewed.refresh_token)).status, 401);
});

test('a session is handed over by its id while it is open', async () => {
  const { session_id } = await logIn(platform, 'demo');
  const handOver = `GET customer/authentication/login-from-session?sessionId=${session_id}` as const;
  const here = await call<TokenResponse>(platform, handOver);
  assert.equal((await me(here.body.access_token)).body['login'], 'demo');
  await platform.control('DELETE', 'customers/demo/sessions', {});
  assert.equal((await call(platform, handOver)).status, 400);
});

test('a terminal is opened by its code and holds tokens that are no customer’s', async () => {
  const open = (code: string) =>
    call<TokenResponse>(platform, 'POST authentication/auth/token/kiosk', { code, sessionId: 'visitor' });
  assert.equal((await open('WRONG')).status, 400);
  const { body } = await open('lark5');
  assert.equal((await call(platform, 'GET customer/messages', undefined, body.access_token)).status, 200);
  assert.equal((await me(body.access_token)).status, 401);
  assert.equal((await renew(body.refresh_token)).status, 401);
  assert.equal((await call(platform, 'POST authentication/auth/refresh/kiosk', body.refresh_token)).status, 200);
});
