import { fixFloatPrecision, floorAmount, roundHalfEven } from '../../core/money/rounding';
import type { BettingTaxRule, PaymentTaxRule } from '../model/amounts';

export interface Taxed {
  /** What is left. */
  readonly amount: number;
  readonly tax: number;
}

/** The tax on a stake. Only what lies above the rule's threshold is taxed, unless the threshold takes part. */
export function applyBettingTax(amount: number, rule: BettingTaxRule | null | undefined, decimals: number): Taxed {
  if (!rule || amount <= rule.threshold) return { amount, tax: 0 };
  const free = rule.thresholdParticipateToTax ? 0 : rule.threshold;
  const base = amount - free;
  const left = roundHalfEven(free + (rule.inverse ? base / (1 + rule.rate) : base * (1 - rule.rate)), decimals);
  return { amount: left, tax: fixFloatPrecision(amount - left) };
}

/** The tax on winnings. The stake counts only where the net gain is taxed, and a loss is no gain. */
export function applyPaymentTax(
  stake: number,
  payout: number,
  rule: PaymentTaxRule | null | undefined,
  decimals: number,
): Taxed {
  const whole = floorAmount(payout, decimals);
  if (!rule || !(whole > rule.threshold)) return { amount: whole, tax: 0 };
  const free = rule.thresholdParticipateToTax ? 0 : rule.threshold;
  const base = whole - free;
  const taxed = rule.isOnNetGain ? Math.max(0, base - stake) : base;
  const left = floorAmount(free + (rule.inverse ? base / (1 + rule.rate) : base - taxed * rule.rate), decimals);
  return { amount: left, tax: fixFloatPrecision(whole - left) };
}
