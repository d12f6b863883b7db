import assert from 'node:assert/strict';
import { test } from 'node:test';
import { BetCategoryType } from '../../src/core/wire/enumerations.ts';
import type { LegResult } from './leg.ts';
import { PlacedBet } from './placed-bet.ts';
import type { Staking } from './sums.ts';

const TAX = { rate: 0.1, threshold: 0, inverse: false, thresholdParticipateToTax: true, showTaxDetail: true };
/** Without cents, and with a tax on every stake and gain. */
const TERMS = { decimals: 0, taxesFreeBets: false, bettingTax: TAX, paymentTax: { ...TAX, isOnNetGain: true } };

const back: LegResult = { state: 'Refunded', odds: 1 };
const lost: LegResult = { state: 'Lost', odds: 0 };
const won: LegResult = { state: 'Won', odds: 3 };
/** Half of its combinations came back; the other half has lost, or won four times the stake on it. */
const half: LegResult = { state: 'PartialLost', odds: 0.5, refunded: 0.5 };
const halfWon: LegResult = { state: 'Won', odds: 2.5, refunded: 0.5 };

const pairs = { type: 'System', k: 2 } as const;
const free = { isFree: true } as const;
const cases: [name: string, staking: Partial<Staking>, results: LegResult[], end: [string, number, number]][] = [
  ['a refunded stake', {}, [back], ['Refunded', 10, 0]],
  ['a refunded free bet', free, [back], ['Refunded', 0, 10]],
  ['half a stake', {}, [half], ['PartialLost', 5, 0]],
  ['half a free bet', free, [half], ['PartialLost', 0, 5]],
  // Of 9 at play, 4.5 win 18; the gain of 13.5 is taxed.
  ['half a stake beside a win', {}, [halfWon], ['Won', 21, 0]],
  ['half a free bet beside a win', free, [halfWon], ['Won', 15, 5]],
  ['a refunded multiple', { type: 'Multiple', k: 2 }, [back, back], ['Refunded', 10, 0]],
  ['a pair of refunded picks', pairs, [back, back, lost], ['PartialLost', 10, 0]],
  ['a free pair of refunded picks', { ...pairs, ...free }, [back, back, lost], ['PartialLost', 0, 10]],
  // Two pairs win 27 each, of which 18 are gain.
  ['a refunded pair beside two that win', pairs, [back, back, won], ['Won', 60, 0]],
];

const betOn = (results: readonly LegResult[], staking: Partial<Staking> = {}) =>
  new PlacedBet({
    id: 1,
    placedAt: 0,
    category: BetCategoryType.SportsFixedOdds,
    staking: { type: 'Simple', k: 1, stake: 10, isFree: false, ...staking },
    legs: results.map((result, eventId) => ({ eventId, end: 1, result: () => result, line: () => assert.fail() })),
    terms: TERMS,
  });

for (const [name, staking, results, expected] of cases) {
  test(`${name} comes back as it was paid`, () => {
    const bet = betOn(results, staking);
    const { state, earning, freeEarning } = bet.endNow(2)!;
    assert.deepEqual([state, earning, freeEarning], expected);
  });
}

test('an open bet promises what it can still pay', () => {
  const open: LegResult = { state: 'Pending', odds: 3 };
  const two = { type: 'Multiple', k: 2 } as const;
  // Of 9 at play 81 are won, and 27 where one pick came back. The gain is taxed.
  assert.deepEqual([betOn([open, open], two).maxPayout, betOn([back, open], two).maxPayout], [73, 25]);
  assert.equal(betOn([open, open, lost], pairs).maxPayout, 73);
});
