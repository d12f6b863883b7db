import type { Leg, LegState } from '../bets/leg.ts';
import { selectionLeg } from '../products/sports/legs.ts';
import { MatchEvent } from '../products/sports/match-event.ts';
import type { MatchBook } from '../world/match-book.ts';
import type { Match } from '../world/match.ts';
import { outcomeOf } from '../world/odds/settle.ts';
import { DAY, HOUR } from '../world/time.ts';

const SOCCER = 101;
const NO_DRAW = 10004;
/** What people like to bet on. */
const USUAL_ODDS = [1.25, 6] as const;

/** Picks of matches soon after a time, each with the outcome that is wanted of it. A pending one is still to be played. */
export function pastLegs(
  book: MatchBook,
  { at, now, turn }: { at: number; now: number; turn: number },
  wanted: readonly LegState[],
): Leg[] {
  const soccer = (from: number, to: number): Match[] => {
    const all = book.world.startingBetween(from, to).filter(({ fixture }) => fixture.league.sport.id === SOCCER);
    const first = turn % all.length;
    return [...all.slice(first), ...all.slice(0, first)];
  };
  const played = soccer(at + HOUR, at + DAY).filter(({ course }) => course.end < now);
  const coming = wanted.includes('Pending') ? soccer(now + 2 * HOUR, now + 5 * DAY) : [];
  return wanted.map((state) => {
    const matches = state === 'Pending' ? coming : played;
    for (const [place, match] of matches.entries()) {
      const pick = pickOf(book, match, at, state);
      if (!pick) continue;
      matches.splice(place, 1);
      return selectionLeg(new MatchEvent(book, match), pick.id, pick.odds);
    }
    throw new Error(`No match after ${new Date(at).toISOString()} has a pick that is ${state}`);
  });
}

function pickOf(book: MatchBook, match: Match, at: number, state: LegState) {
  const prices = book.world.pricesOf(match, at);
  const market = state === 'Refunded' ? prices.ofBetType(NO_DRAW) : prices.at(0)[0];
  const [least, most] = USUAL_ODDS;
  return market?.selections
    .filter(({ id, odds }) => odds >= least && odds <= most && (state === 'Pending' || outcomeOf(match, id) === state))
    .sort((one, other) => one.odds - other.odds)[0];
}
