import type { StakeValue } from '../model/amounts';
import { binomialCoefficient } from '../pricing/combinatorics';
import { MAX_VISIBLE_SYSTEM_ROWS } from '../pricing/stake-message';

export interface SystemStakeRow {
  /** The place of the stake among the amounts. */
  readonly index: number;
  /** Lines in one combination. */
  readonly size: number;
  readonly betsNumber: number;
  /** The stake of each combination. */
  readonly value: number;
}

/** A row for each size of combinations; of many, the first and the last ones. */
export function systemRows(amounts: readonly StakeValue[]): SystemStakeRow[] {
  const count = amounts.length;
  const rows = amounts.map(({ amount }, index) => ({
    index,
    size: count - index,
    betsNumber: binomialCoefficient(count, count - index),
    value: amount,
  }));
  const half = MAX_VISIBLE_SYSTEM_ROWS / 2;
  return count > MAX_VISIBLE_SYSTEM_ROWS ? [...rows.slice(0, half), ...rows.slice(-half)] : rows;
}
