/**
 * Amounts as whole numbers of the smallest unit that a stake rule knows.
 * Compare and step amounts here: as decimals, 0.7 is no multiple of 0.1.
 */
const UNITS_PER_WHOLE = 1e6;

export function toUnits(amount: number): number {
  return Math.round(amount * UNITS_PER_WHOLE);
}

export function fromUnits(units: number): number {
  return units / UNITS_PER_WHOLE;
}

/** Whether the amount is a whole number of steps. Every amount is, where there is no step. */
export function isMultipleOf(amount: number, step: number): boolean {
  const units = toUnits(step);
  return units <= 0 || toUnits(amount) % units === 0;
}

/** The sum without binary noise. */
export function addAmounts(...amounts: number[]): number {
  return fromUnits(amounts.reduce((sum, amount) => sum + toUnits(amount), 0));
}
