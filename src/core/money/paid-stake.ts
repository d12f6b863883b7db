import type { BetSystem } from '../wire/placed-bet';
import { addAmounts } from './smallest-units';

/** What the customer has paid for a bet, with the tax on stakes. */
export function paidStake({
  totalStake,
  bettingTaxAmount,
}: Pick<BetSystem, 'totalStake' | 'bettingTaxAmount'>): number {
  return addAmounts(totalStake ?? 0, bettingTaxAmount ?? 0);
}
