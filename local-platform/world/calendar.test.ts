import assert from 'node:assert/strict';
import { test } from 'node:test';
import { Calendar, type Fixture } from './calendar.ts';
import { shortest } from './extra-matches.ts';
import type { Team } from './sports.ts';
import { DAY, HOUR, MINUTE } from './time.ts';

const START = Date.parse('2026-06-17T18:20:00Z');

test('at any hour of three weeks enough matches of enough sports are in play', () => {
  const fixtures = new Calendar().between(START - DAY, START + 21 * DAY);
  const matches = fixtures.map(({ start, league }) => ({ start, end: start + shortest(league), sport: league.sport }));
  for (let time = START; time < START + 21 * DAY; time += 14 * MINUTE) {
    const live = matches.filter(({ start, end }) => start <= time && end > time);
    const sports = new Set(live.map(({ sport }) => sport));
    assert.ok(
      live.length >= 20 && sports.size >= 5,
      `${live.length} of ${sports.size} at ${new Date(time).toISOString()}`,
    );
  }
});

test('nobody plays two matches at once', () => {
  const last = new Map<Team, Fixture>();
  for (const fixture of new Calendar().between(START, START + 21 * DAY)) {
    for (const team of [fixture.home, fixture.away]) {
      const before = last.get(team);
      assert.ok(!before || fixture.start - before.start >= 3 * HOUR, `${JSON.stringify(team.name)} ${fixture.id}`);
      last.set(team, fixture);
    }
  }
});
