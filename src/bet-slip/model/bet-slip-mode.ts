/** How the lines of the slip are bet. */
export const BetSlipMode = {
  /** Each line is a bet with a stake of its own. */
  Simple: 'Simple',
  /** All lines together are one bet. */
  Multiple: 'Multiple',
  /** Every choice of k out of n lines is a bet, for each k with a stake. */
  Systems: 'Systems',
} as const;
export type BetSlipMode = (typeof BetSlipMode)[keyof typeof BetSlipMode];

/** Why the lines are published. */
export const BetSlipUpdateReason = {
  /** Restored from the storage, or another category was entered. */
  Cache: 0,
  BetAdd: 1,
  BetRemove: 2,
  OddChange: 3,
  /** A line opens or closes, or the platform has refused it. */
  StateChange: 4,
  Clear: 5,
  /** A line was replaced by an edited copy. */
  BetUpdated: 6,
} as const;
export type BetSlipUpdateReason = (typeof BetSlipUpdateReason)[keyof typeof BetSlipUpdateReason];
