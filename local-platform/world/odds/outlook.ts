import type { Condition, Sum } from './condition.ts';

/** The side of the player that a selection names, and his part of its goals. */
export interface PlayerView {
  side: 0 | 1;
  share: number;
  name: string;
}

/** What may still become of a match. */
export interface Outlook {
  /** From 0 to 1. `n` is the period, goal or game that the market is about; with `extraTime` that counts too. */
  chance(condition: Condition, about: About): number;
  /** The figure that a sum will probably reach. */
  expected(sum: Sum, about: About): number;
}

export interface About {
  n: number;
  extraTime: boolean;
  player?: PlayerView;
}

/** Chance that a normally distributed figure stays below a value. */
export function below(value: number, mean: number, deviation: number): number {
  if (value === Infinity) return 1;
  if (value === -Infinity) return 0;
  if (deviation < 1e-6) return mean < value ? 1 : 0;
  const z = (value - mean) / deviation / Math.SQRT2;
  const t = 1 / (1 + 0.3275911 * Math.abs(z));
  const tail = ((((1.061405429 * t - 1.453152027) * t + 1.421413741) * t - 0.284496736) * t + 0.254829592) * t;
  const error = 1 - tail * Math.exp(-z * z);
  return (1 + (z < 0 ? -error : error)) / 2;
}
