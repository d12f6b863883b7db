import { BetState } from '../../src/core/wire/enumerations.ts';
import type { EventBook } from '../world/event-book.ts';
import { endOf, finalOdds, type Leg, type LegState, stateOf } from './leg.ts';
import { type Staking, type Sums, sumsOf } from './sums.ts';
import type { Terms } from './terms.ts';

/** How a bet has ended. All sums in smallest units. */
export interface BetEnd {
  state: BetState;
  at: number;
  earning: number;
  paymentTax: number;
  /** Back to the free balance. */
  freeEarning: number;
}

/** A bet as the platform keeps it. */
export interface PlacedBet {
  id: number;
  placedAt: number;
  staking: Staking;
  legs: readonly Leg[];
  terms: Terms;
  /** As promised when it was placed. */
  sums: Sums;
  end?: BetEnd;
}

/** What becomes of a bet now; nothing while it is open. */
export function endOfBet(bet: PlacedBet, book: EventBook): BetEnd | undefined {
  const { legs, staking, sums, terms } = bet;
  const states = legs.map((leg) => stateOf(leg, book));
  const now = book.world.now();
  const lost = legs.filter((_leg, index) => states[index] === 'Lost');
  // Where every pick must win, the first lost one is the end.
  if (lost.length && staking.k === legs.length) {
    return { ...NOTHING, state: BetState.Lost, at: Math.min(...lost.map((leg) => endOf(leg, now))) };
  }
  if (states.includes('Pending')) return undefined;
  const at = Math.max(...legs.map((leg) => endOf(leg, now)));
  if (states.every((state) => state === 'Refunded')) {
    const back = staking.isFree ? { freeEarning: sums.paid } : { earning: sums.paid };
    return { ...NOTHING, state: BetState.Refunded, at, ...back };
  }
  const { payout, paymentTax } = sumsOf(
    staking,
    legs.map((leg, index) => finalOdds(leg, states[index]!)),
    terms,
  );
  return { ...NOTHING, state: betStateOf(states, payout, sums.paid), at, earning: payout, paymentTax };
}

const NOTHING = { earning: 0, paymentTax: 0, freeEarning: 0 };

function betStateOf(states: readonly LegState[], payout: number, paid: number): BetState {
  if (!states.includes('Lost')) return BetState.Won;
  if (!payout) return BetState.Lost;
  return payout >= paid ? BetState.PartialWon : BetState.PartialLost;
}
