/** Free balances are written the same way in every language. */
const format = new Intl.NumberFormat('fr-FR');

export function freeBalanceText(value: number): string {
  return format.format(value);
}

export interface CounterSteps {
  /** Milliseconds between two steps. */
  period: number;
  /** The values to show after the first one. The last is exactly the end. */
  values: number[];
}

/** Counts from one value to another in steps of one, within the given time. */
export function counterSteps(from: number, to: number, duration: number): CounterSteps {
  const distance = to - from;
  if (!distance) return { period: 0, values: [] };
  const step = Math.sign(distance);
  const steps = Math.ceil(Math.abs(distance));
  const values = Array.from({ length: steps }, (_, index) => from + step * (index + 1));
  values[steps - 1] = to;
  return { period: Math.abs(Math.trunc(duration / distance)), values };
}
