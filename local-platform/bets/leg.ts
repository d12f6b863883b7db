import type { BetLineStateType } from '../../src/core/wire/enumerations.ts';
import type { EventBook } from '../world/event-book.ts';
import type { Match } from '../world/match.ts';
import { type Definition, findDefinition, marketOfPick, type Pick as Selection } from '../world/odds/definitions.ts';
import { outcomeOf, outcomeOfCondition } from '../world/odds/settle.ts';
import type { Text } from '../world/text.ts';
import { HOUR } from '../world/time.ts';

/** Something that must come true in one match: a selection of a market, or a written condition. */
export type Claim = { match: Match } & ({ pickId: number } | { condition: string });

/** One pick of a bet. A boost has several claims, or one that stands in no market. */
export interface Leg {
  odds: number;
  claims: readonly Claim[];
  boost?: { kind: 'odds' | 'manual'; id: number; name: Text };
}

export type LegState = Extract<BetLineStateType, 'Pending' | 'Won' | 'Lost' | 'Refunded'>;

/** The market and the selection that a claim is about; nothing for a written condition. */
export function selectionOf(claim: Claim): { market: Definition; pick: Selection } | undefined {
  if (!('pickId' in claim)) return undefined;
  const market = findDefinition(claim.match, marketOfPick(claim.pickId));
  const pick = market?.picks.find(({ id }) => id === claim.pickId);
  return market && pick ? { market, pick } : undefined;
}

/** How long a match that did not take place may still be played. */
const POSTPONED_FOR = 48 * HOUR;

/** One lost claim decides the pick, whatever the others become. */
export function stateOf({ claims }: Leg, book: EventBook): LegState {
  const states = claims.map((claim) => stateOfClaim(claim, book));
  return (['Lost', 'Pending', 'Refunded'] as const).find((state) => states.includes(state)) ?? 'Won';
}

function stateOfClaim(claim: Claim, book: EventBook): LegState {
  const { match } = claim;
  const { state, stage } = book.stateOf(match);
  if (state === 'Cancelled' || state === 'Void') return 'Refunded';
  if (state === 'Postponed') return book.world.now() < match.fixture.start + POSTPONED_FOR ? 'Pending' : 'Refunded';
  if (stage !== 'over') return 'Pending';
  return 'pickId' in claim
    ? (outcomeOf(match, claim.pickId) ?? 'Refunded')
    : outcomeOfCondition(match, claim.condition);
}

/** When the last of its matches ended, as far as the clock has come. */
export function endOf({ claims }: Leg, now: number): number {
  return Math.min(now, Math.max(...claims.map(({ match }) => match.course.end)));
}

/** The odds that count in the end. */
export function finalOdds(leg: Leg, state: LegState): number {
  return state === 'Lost' ? 0 : state === 'Refunded' ? 1 : leg.odds;
}
