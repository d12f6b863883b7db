import assert from 'node:assert/strict';
import { test } from 'node:test';
import { type Staking, sumsOf } from './sums.ts';
import type { Terms } from './terms.ts';

const BONUS = {
  minimumOdds: 1.4,
  maxPayout: 1000,
  bonus: [
    { linesNumber: 3, coefficient: 1.05 },
    { linesNumber: 5, coefficient: 1.1 },
  ],
};
const TAX = { rate: 0.1, threshold: 0, inverse: false, thresholdParticipateToTax: true, showTaxDetail: true };
const CENTS: Terms = { decimals: 2, bonus: BONUS, taxesFreeBets: false };
const WHOLE: Terms = { decimals: 0, taxesFreeBets: false, bettingTax: TAX, paymentTax: { ...TAX, isOnNetGain: true } };
const GAIN_TAX: Terms = { ...CENTS, paymentTax: { ...TAX, rate: 0.2, isOnNetGain: true } };

type Case = [name: string, staking: Partial<Staking>, odds: number[], terms: Terms, expected: Record<string, number>];
const cases: Case[] = [
  ['3.00 at 1.20 pays 3.60', { stake: 300 }, [1.2], CENTS, { payout: 360 }],
  ['0.70 at 2.30 pays 1.61', { stake: 70 }, [2.3], CENTS, { payout: 161 }],
  ['3.00 at 1.34 pays 4.02', { stake: 300 }, [1.34], CENTS, { payout: 402 }],
  ['three picks earn 5 %', { type: 'Multiple', stake: 1000 }, [2, 2, 2], CENTS, { base: 8000, payout: 8400 }],
  ['low odds earn no bonus', { type: 'Multiple', stake: 1000 }, [2, 2, 1.39], CENTS, { payout: 5560 }],
  ['the bonus has a limit', { type: 'Multiple', stake: 10_000 }, [10, 10, 10], CENTS, { payout: 10_100_000 }],
  ['a lost pick takes all', { type: 'Multiple', stake: 1000 }, [2, 0, 2], CENTS, { payout: 0 }],
  ['a refunded pick counts as 1.00', { type: 'Multiple', stake: 1000 }, [2, 1, 2], CENTS, { payout: 4000 }],
  ['a free bet pays without the stake', { stake: 500, isFree: true }, [3], CENTS, { paid: 500, payout: 1000 }],
  ['a free multiple has no bonus', { type: 'Multiple', stake: 100, isFree: true }, [2, 2, 2], CENTS, { payout: 700 }],
  ['two of three', { type: 'System', k: 2, stake: 100 }, [2, 3, 4], CENTS, { paid: 300, payout: 2600 }],
  ['two of three, one lost', { type: 'System', k: 2, stake: 100 }, [2, 0, 4], CENTS, { payout: 800 }],
  ['the gain is taxed', { stake: 10_000 }, [10], GAIN_TAX, { payout: 82_000, paymentTax: 18_000 }],
  ['a loss is no gain', { type: 'Multiple', stake: 50 }, [1.02, 1.03], WHOLE, { payout: 47, paymentTax: 0 }],
  ['stake and gain are taxed', { stake: 50 }, [3], WHOLE, { bettingTax: 5, each: 45, payout: 126, paymentTax: 9 }],
];

for (const [name, staking, odds, terms, expected] of cases) {
  test(name, () => {
    const sums = sumsOf(
      { type: 'Simple', k: staking.type === 'Multiple' ? odds.length : 1, stake: 0, isFree: false, ...staking },
      odds,
      terms,
    );
    assert.deepEqual(
      Object.fromEntries(Object.keys(expected).map((key) => [key, sums[key as keyof typeof sums]])),
      expected,
    );
  });
}
