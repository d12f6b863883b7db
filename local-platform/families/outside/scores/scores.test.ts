import assert from 'node:assert/strict';
import { after, before, test } from 'node:test';
import { type OpenPlatform, openPlatform } from '../../../testing/open-platform.ts';
import { standings } from '../../../world/standings.ts';

let platform: OpenPlatform;
before(async () => (platform = await openPlatform()));
after(() => platform.close());

async function page(path: string, cookie = ''): Promise<string> {
  const answer = await fetch(`${platform.address}outside/${path}`, { headers: { Cookie: cookie } });
  assert.match(answer.headers.get('content-type') ?? '', /html/);
  return answer.text();
}

test('the results show each match in play with its running score, and follow a changed one', async () => {
  const [match] =
    await platform.get<{ id: number; entryPointId: number; homeTeamName: string }[]>('catalogue/events/sports/live');
  await platform.control('PATCH', `events/${match!.id}`, { homeTeamScore: '77', awayTeamScore: '5' });
  const shown = await page(`results?sport=${match!.entryPointId}`);
  assert.ok(shown.includes(match!.homeTeamName));
  assert.ok(shown.includes('77 - 5'));
});

test('the tables speak the language that was chosen on the site', async () => {
  assert.match(await page('statistics?sport=101'), /<h3>England - Premier Division<\/h3>/);
  assert.match(await page('statistics?sport=101', 'cus_language=fr'), /<h3>Angleterre - Premier Division<\/h3>/);
});

test('a table counts wins, then goals', () => {
  const rows = standings([
    { home: 'A', away: 'B', score: [1, 1] },
    { home: 'C', away: 'A', score: [0, 2] },
    { home: 'B', away: 'C', score: [5, 0] },
  ]);
  assert.deepEqual(
    rows.map(({ team, points, scored, conceded }) => [team, points, scored, conceded]),
    [
      ['B', 4, 6, 1],
      ['A', 4, 3, 1],
      ['C', 0, 0, 7],
    ],
  );
});
