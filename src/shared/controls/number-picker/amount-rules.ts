import { addAmounts, isMultipleOf, toUnits } from '../../../core/money/smallest-units';

/** What a stake has to be. A bound that is absent or 0 binds nothing. */
export interface AmountRules {
  minimum?: number | null;
  maximum?: number | null;
  increment?: number | null;
  /** Takes every amount as it is typed, whatever the bounds. */
  allowRealtime?: boolean;
  allowZeroValue?: boolean;
}

export function isSameAmount(a: number, b: number): boolean {
  return toUnits(a) === toUnits(b);
}

export function isAccepted(amount: number, rules: AmountRules): boolean {
  if (!Number.isFinite(amount)) return false;
  if (rules.allowRealtime || (rules.allowZeroValue && amount === 0)) return true;
  const minimum = rules.minimum ?? 0;
  if (minimum && amount < minimum) return false;
  if (rules.maximum && amount > rules.maximum) return false;
  return isMultipleOf(addAmounts(amount, -minimum), rules.increment ?? 0);
}

/** One increment less. Buttons never lead below 0. */
export function stepDown(amount: number, rules: AmountRules): number {
  const minimum = rules.minimum ?? 0;
  const next = addAmounts(amount, -(rules.increment ?? 0));
  if (next < minimum) return rules.allowZeroValue ? 0 : minimum;
  return atMost(next, rules.maximum);
}

export function stepUp(amount: number, rules: AmountRules): number {
  const next = addAmounts(amount, rules.increment ?? 0);
  return atMost(Math.max(next, rules.minimum ?? 0), rules.maximum);
}

export function canStepDown(amount: number, rules: AmountRules): boolean {
  return amount > (rules.minimum ?? 0) || (!!rules.allowZeroValue && amount !== 0);
}

export function canStepUp(amount: number, rules: AmountRules): boolean {
  return !rules.maximum || amount < rules.maximum;
}

function atMost(amount: number, maximum: number | null | undefined): number {
  return maximum ? Math.min(amount, maximum) : amount;
}
