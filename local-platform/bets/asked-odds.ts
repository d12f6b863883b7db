import type { PlaceBetRequestLine } from '../../src/core/wire/betting.ts';

/** What a unit staked on the line pays at most, as the slip has reckoned; 0 when it promises nothing. */
export function askedOdds({ combinations, fixedOdds, maxOdds }: PlaceBetRequestLine): number {
  // The stake is shared among the combinations, and at most one of them wins.
  return combinations?.length
    ? Math.max(...combinations.map((one) => one.fixedOdds)) / combinations.length
    : fixedOdds || maxOdds || 0;
}
