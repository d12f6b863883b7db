import { floorAmount } from '../../core/money/rounding';
import { applyBettingTax, applyPaymentTax, type Taxed } from './taxes';
import type { PricingRules, ToPrice } from './mode-handler';

/** A free bet pays no tax on its stake. */
export function takeBettingTax(stake: number, { useFreeBet, bettingTax }: ToPrice, rules: PricingRules): Taxed {
  return applyBettingTax(stake, useFreeBet ? null : bettingTax, rules.currency.numberOfDecimals);
}

/** A free bet pays the winnings without the stake. */
export function winningsOf(payout: number, stake: number, { useFreeBet }: ToPrice): number {
  return useFreeBet ? payout - stake : payout;
}

export function takePaymentTax(payout: number, stake: number, toPrice: ToPrice, rules: PricingRules): Taxed {
  const isFree = toPrice.useFreeBet && !rules.freeBetsConfiguration?.applyTax;
  const decimals = rules.currency.numberOfDecimals;
  if (isFree) return { amount: floorAmount(payout, decimals), tax: 0 };
  return applyPaymentTax(stake, payout, toPrice.paymentTax, decimals);
}

/** Whether all these odds may be played with free bets. An operator without both limits offers none. */
export function suitFreeBet(odds: readonly (number | undefined)[], { freeBetsConfiguration }: PricingRules): boolean {
  const { minimalOdds = NaN, maximalOdds = NaN } = freeBetsConfiguration ?? {};
  return odds.every((one = NaN) => one >= minimalOdds && one <= maximalOdds);
}
