import assert from 'node:assert/strict';
import { after, before, beforeEach, test } from 'node:test';
import type {
  DirectMessage,
  DirectMessageConfiguration,
  DirectMessagePage,
} from '../../../src/core/wire/direct-message.ts';
import { call, logIn } from '../../testing/call.ts';
import { type OpenPlatform, openPlatform } from '../../testing/open-platform.ts';
import { nextOpening } from './hours.ts';

let platform: OpenPlatform;
before(async () => (platform = await openPlatform()));
beforeEach(() => platform.control('POST', 'reset', {}));
after(() => platform.close());

const forward = (seconds: number) => platform.control('POST', 'clock', { forward: seconds });

async function open(login: string) {
  const { access_token: token } = await logIn(platform, login);
  const read = async <T>(path: string) => (await call<T>(platform, `GET customer/${path}`, undefined, token)).body;
  const configuration = () => read<DirectMessageConfiguration>('direct-message/configuration');
  const write = (content: string) => call<DirectMessage>(platform, 'POST customer/direct-message', { content }, token);
  return { read, configuration, write };
}

/** The tests run at any hour, and the support sleeps at night. */
async function wake(): Promise<void> {
  const { configuration } = await open('demo');
  const { nextActiveDateTime: opening } = await configuration();
  if (opening) await forward((Date.parse(opening) - Date.now()) / 1000 + 1);
}

test('somebody with a name answers within half a minute, and what is read is no news', async () => {
  await wake();
  const { read, configuration, write } = await open('demo');
  const { body: own } = await write('How can I withdraw my winnings?');
  const recent = () => read<DirectMessage[]>(`direct-message/recent?lastMessageId=${own.id}`);
  assert.deepEqual(await recent(), []);
  await forward(30);
  assert.equal((await configuration()).unreadDirectMessageCount, 1);
  const [answer] = await recent();
  assert.match(answer!.content, /^The page Withdraw/);
  assert.ok(answer!.administratorName);
  assert.equal((await configuration()).unreadDirectMessageCount, 0);

  await platform.control('POST', 'customers/demo/message', { content: 'Did you find it?' });
  const [last] = await recent();
  assert.deepEqual([last!.content, last!.administratorName], ['Did you find it?', answer!.administratorName]);
  assert.equal((await write(' ')).status, 400);
});

test('at night nobody answers, and the platform says when somebody will', async () => {
  const isAwake = async () => (await (await open('demo')).configuration()).canSendDirectMessages;
  for (let hours = 0; hours < 24 && (await isAwake()); hours++) await forward(3600);
  const { configuration, write } = await open('demo');
  const { canSendDirectMessages, nextActiveDateTime } = await configuration();
  const hour = new Intl.DateTimeFormat('en-GB', { timeZone: 'Europe/Paris', hour: '2-digit' });
  assert.deepEqual([canSendDirectMessages, hour.format(Date.parse(nextActiveDateTime!))], [false, '08']);
  assert.equal((await write('Hello')).status, 400);
});

test('the support keeps its hours on the days on which clocks change', () => {
  for (const [now, opening] of [
    ['2027-03-27T23:30:00Z', '2027-03-28T06:00:00.000Z'],
    ['2027-03-28T05:59:00Z', '2027-03-28T06:00:00.000Z'],
    ['2027-03-28T06:01:00Z', undefined],
    ['2027-03-28T21:59:00Z', undefined],
    ['2027-10-30T22:30:00Z', '2027-10-31T07:00:00.000Z'],
    ['2027-10-31T06:59:00Z', '2027-10-31T07:00:00.000Z'],
    ['2027-10-31T22:59:00Z', undefined],
  ] as const) {
    const next = nextOpening({ from: '08:00', to: '24:00' }, Date.parse(now), 'Europe/Paris');
    assert.equal(next && new Date(next).toISOString(), opening, now);
  }
  const early = nextOpening({ from: '08:00', to: '20:00' }, Date.parse('2027-03-27T20:00:00Z'), 'Europe/Paris');
  assert.equal(early, Date.parse('2027-03-28T06:00:00Z'));
});

test('an old conversation comes page by page, in order, to its first message', async () => {
  const { read } = await open('demo-history');
  let { items, pagination } = await read<DirectMessagePage>('direct-message');
  const all = [...items];
  while (pagination.hasMore) {
    ({ items, pagination } = await read<DirectMessagePage>(`direct-message/previous?messageId=${all.at(-1)!.id}`));
    all.push(...items);
  }
  assert.deepEqual(
    all.map(({ id }) => id),
    all.map((_, place) => all.length - place),
  );
  assert.ok(all.length > 40);
  assert.deepEqual(
    all,
    all.toSorted((one, other) => Date.parse(other.dateTime) - Date.parse(one.dateTime)),
  );
});
