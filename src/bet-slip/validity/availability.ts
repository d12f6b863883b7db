import { toUnits } from '../../core/money/smallest-units';
import type { BetLine } from '../model/bet-line';

/** Whether the line cannot be bet now, because its market or event is closed or because the platform has refused it. */
export function isUnavailable(line: BetLine): boolean {
  const { active, bettingAllowed, disabled, betStop, failure } = line;
  return active === false || bettingAllowed === false || !!disabled || !!betStop || !!failure;
}

/** Whether the odds have moved and the customer has not accepted the new ones. */
export function hasPendingOdds({ odds, newOdds }: BetLine): boolean {
  return !!newOdds && toUnits(newOdds) !== toUnits(odds ?? 0);
}
