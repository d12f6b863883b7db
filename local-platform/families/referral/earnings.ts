import { roundHalfEven } from '../../../src/core/money/rounding.ts';
import type { Referee, ReferralEarning } from '../../../src/core/wire/referral.ts';
import type { Friend } from './friends.ts';

/** Parts of what the operator makes on the bets of friends, and of their friends. */
const DIRECT = 0.1;
const INDIRECT = 0.02;

/** Newest month first. A month in which the friends have won counts as nothing, never as a debt. */
export function earningsOf(friends: readonly Friend[], decimals: number): ReferralEarning[] {
  const months = new Set(friends.flatMap(({ own, friends }) => [...own.keys(), ...friends.keys()]));
  return [...months]
    .sort()
    .reverse()
    .map((month) => {
      const amount = friends.reduce(
        (sum, { own, friends }) => sum + (own.get(month) ?? 0) * DIRECT + (friends.get(month) ?? 0) * INDIRECT,
        0,
      );
      // In the middle of the month it is the same month everywhere.
      return { date: `${month}-15T12:00:00.000Z`, amount: Math.max(roundHalfEven(amount, decimals), 0) };
    });
}

/** A friend as the list of a super-referrer shows it. */
export function refereeOf({ own, friends, ...referee }: Friend, decimals: number): Referee {
  const share = (takings: ReadonlyMap<string, number>, part: number): number => {
    const total = [...takings.values()].reduce((sum, one) => sum + one, 0);
    return Math.max(roundHalfEven(total * part, decimals), 0);
  };
  return { ...referee, directRevenue: share(own, DIRECT), indirectRevenue: share(friends, INDIRECT) };
}
