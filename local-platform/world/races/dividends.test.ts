import assert from 'node:assert/strict';
import { readFileSync } from 'node:fs';
import { test } from 'node:test';
import { readData } from '../data.ts';
import { Chances } from './chances.ts';
import { dividendsOf, finishesOf, prizeOf } from './dividends.ts';
import { POOLS, RACING } from './racing-data.ts';

interface Guide {
  betTypesGuideContents: { betTypes: Record<number, { foundToWin: { win: string }[] }> };
}
const { examples } = readData<{ examples: Record<string, { ratings: number[]; arrival: number[] }> }>('pools');

test('every pool pays what the guide to bets says', () => {
  const file = new URL('../../operators/lf/horseracing-how-to/en.json', import.meta.url);
  const { betTypes } = (JSON.parse(readFileSync(file, 'utf8')) as Guide).betTypesGuideContents;
  for (const pool of POOLS) {
    const { ratings, arrival } = examples[pool.example]!;
    const chances = new Chances(ratings.map((rating) => Math.exp(rating / RACING.model.spread)));
    const dividends = dividendsOf(pool, [arrival], chances, { base: pool.base, decimals: 2 });
    for (const [row, picks] of pool.examplePicks.entries()) {
      const said = /€([\d,.]+) for/.exec(betTypes[pool.id]!.foundToWin[row]!.win)![1]!.replace(',', '');
      assert.equal(prizeOf(picks, dividends).toFixed(2), said, `${pool.id} ${picks.join()}`);
    }
  }
});

test('horses that finish level share the money, and nobody gets less than the stake', () => {
  const chances = new Chances([6, 3, 2, 1, 1, 1, 1, 1]);
  const pays = (betTypeId: number, places: [number, number][], picks: number[]): number => {
    const pool = POOLS.find(({ id }) => id === betTypeId)!;
    return prizeOf(picks, dividendsOf(pool, finishesOf(new Map(places)), chances, { base: 10, decimals: 0 }));
  };
  const clear: [number, number][] = [
    [3, 1],
    [1, 2],
    [4, 3],
    [2, 4],
  ];
  const level: [number, number][] = [
    [3, 1],
    [1, 1],
    [4, 3],
    [2, 4],
  ];
  assert.deepEqual([pays(1, clear, [3]), pays(1, clear, [1])], [67, 0]);
  assert.deepEqual([pays(1, level, [3]), pays(1, level, [1]), pays(1, level, [4])], [33, 11, 0]);
  assert.equal(pays(2, level, [1]), 10);
  const [half, whole] = [pays(8, level, [1, 3, 4]), pays(8, clear, [3, 1, 4])];
  assert.ok(half > 0 && half < whole);
});
