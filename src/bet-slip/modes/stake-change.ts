import type { BetLine } from '../model/bet-line';

/** What a mode's view reports: a stake, or null when only the line has changed. */
export interface StakeChange {
  readonly amount: number | null;
  /** The line itself, or the place of the stake among the amounts. */
  readonly line: BetLine | number;
}
