import { Client, type IFrame, type IMessage } from '@stomp/stompjs';
import assert from 'node:assert/strict';
import { after, afterEach, before, test } from 'node:test';
import { call, logIn } from '../../testing/call.ts';
import { type OpenPlatform, openPlatform } from '../../testing/open-platform.ts';

const QUEUE = '/exchange/sessions/customer-LF1001';
let platform: OpenPlatform;
let client: Client;

before(async () => {
  platform = await openPlatform();
});
afterEach(() => client.deactivate());
after(() => platform.close());

/** Settles with the broker's first answer. */
function connect(passcode: string): Promise<IFrame> {
  return new Promise((resolve) => {
    client = new Client({
      brokerURL: `${platform.address.replace('http', 'ws')}broker/`,
      connectHeaders: { login: 'site', passcode },
      reconnectDelay: 0,
      onConnect: resolve,
      onStompError: resolve,
    });
    client.activate();
  });
}

test('a wrong passcode is refused', async () => {
  assert.equal((await connect('wrong')).command, 'ERROR');
});

test('a customer’s queue tells that the session was ended by force, and it is', async () => {
  const { access_token } = await logIn(platform, 'demo');
  assert.equal((await connect('site-of-the-demo')).command, 'CONNECTED');
  const message = await new Promise<IMessage>((resolve) => {
    client.subscribe(QUEUE, resolve, { receipt: 'subscribed' });
    client.watchForReceipt('subscribed', () => {
      void platform.control('POST', 'customers/demo/session-message', { kind: 'forced' });
    });
  });
  const body = JSON.parse(JSON.parse(message.body) as string) as unknown;
  assert.deepEqual(body, { type: 'session', data: { isExpired: true, isForced: true } });
  assert.equal((await call(platform, 'GET customer/profile/balance', undefined, access_token)).status, 401);
});
