import type { Match } from './match.ts';
import { SPORTS } from './sports.ts';

/** The great leagues first, in them the strong sides, and a favourite sport before the others. */
export function byPopularity(one: Match, other: Match): number {
  return rank(one) - rank(other) || one.fixture.start - other.fixture.start;
}

function rank({ fixture: { league, home, away } }: Match): number {
  return SPORTS.indexOf(league.sport) * 6 + league.rank * 4 - (home.strength + away.strength) / 2;
}
