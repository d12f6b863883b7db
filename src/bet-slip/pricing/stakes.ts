import { isMultipleOf, toUnits } from '../../core/money/smallest-units';
import type { StakeValue } from '../model/amounts';
import type { BetLine } from '../model/bet-line';
import { leastCommonMultiple } from './combinatorics';

/** The stakes that a line or a slip takes. What is undefined does not bound. */
export interface StakeBounds {
  readonly minimum?: number;
  readonly maximum?: number;
  readonly increment?: number;
}

/** A balance that is too small for the line's own minimum is the only stake that the line takes. */
export function boundsOf(line: BetLine): StakeBounds {
  const leftover = line.leftoverBalanceAmount;
  if (leftover) return { minimum: leftover, maximum: leftover, increment: leftover };
  return { minimum: line.baseAmount, maximum: line.maximumAmount, increment: line.minimumAmountIncrement };
}

/** What one stake for all lines must keep to: the highest minimum, the lowest maximum, a step that suits them all. */
export function commonBounds(lines: readonly BetLine[]): StakeBounds {
  const bounds = lines.map(boundsOf);
  const given = (name: keyof StakeBounds): number[] => bounds.flatMap((one) => one[name] || []);
  const increments = given('increment');
  return {
    minimum: lines.length ? Math.max(0, ...given('minimum')) : undefined,
    maximum: given('maximum').length ? Math.min(...given('maximum')) : undefined,
    increment: increments.length > 1 ? leastCommonMultiple(increments) : increments[0],
  };
}

export type StakeFault = 'minimum' | 'maximum' | 'increment';

/** The first rule that the stake breaks. */
export function stakeFault(amount: number, { minimum, maximum, increment }: StakeBounds): StakeFault | null {
  if (minimum && toUnits(amount) < toUnits(minimum)) return 'minimum';
  if (maximum && toUnits(amount) > toUnits(maximum)) return 'maximum';
  return isMultipleOf(amount, increment ?? 0) ? null : 'increment';
}

/** The stake, raised or lowered to what the lines take. */
export function withinBounds(amount: number, { minimum, maximum }: StakeBounds): number {
  return Math.min(Math.max(amount, minimum ?? 0), maximum || Infinity);
}

export function stakesOf(...amounts: number[]): StakeValue[] {
  return amounts.map((amount) => ({ amount }));
}
