import type { BetCategoryType } from '../../src/core/wire/enumerations.ts';
import type { Leg } from '../bets/leg.ts';

/** A single bet on a race, a draw or a virtual game that is over. Each product makes its own. */
export interface OtherBet {
  category: BetCategoryType;
  leg: Leg;
}

/** The first of the legs that has ended as it is wanted. */
export function endedSo(legs: readonly Leg[], isWon: boolean): Leg {
  const wanted = isWon ? 'Won' : 'Lost';
  const leg = legs.find((one) => one.result().state === wanted);
  if (!leg) throw new Error(`Nothing in event ${legs[0]?.eventId} is ${wanted}`);
  return leg;
}
