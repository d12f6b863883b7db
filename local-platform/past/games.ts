import type { InstantGameHistoryEntry } from '../../src/core/wire/account-history.ts';

export type Round = Pick<
  InstantGameHistoryEntry,
  'instantGameName' | 'provider' | 'state' | 'totalStake' | 'earning' | 'selection' | 'result'
>;

const OWN = 'Internal';
const AGGREGATOR = 'EveryMatrix';
const STUDIO = 'InsaGames';

function round(
  [provider, instantGameName]: [string, string],
  [totalStake, earning]: [number, number],
  result?: unknown,
  selection: unknown = {},
): Round {
  const state = earning ? 'Won' : 'Lost';
  const written = { selection: JSON.stringify(selection), ...(result ? { result: JSON.stringify(result) } : {}) };
  return { provider, instantGameName, state, totalStake, earning, ...written };
}

/** One round of each game, in the shapes of those who run them. */
export const ROUNDS: readonly Round[] = [
  round([OWN, 'Roulette'], [6, 10], {
    number: 7,
    color: 'Red',
    selectionResult: [
      { number: 14, stake: 5, state: 'Won' },
      { number: 0, stake: 1, state: 'Lost' },
    ],
  }),
  round([OWN, 'SpinAndWin'], [3, 0], {
    number: 2,
    selectionResult: [
      { number: 4, stake: 2, state: 'Lost' },
      { number: 40, stake: 1, state: 'Lost' },
    ],
  }),
  round([OWN, 'Penalty'], [2, 4], { selectionResult: [1, 4, 10, 2, 4, 4] }),
  round([OWN, 'Addition'], [1, 0], { numbers: [3, 7, 12] }),
  round([OWN, 'Rondivo'], [2, 6]),
  round([OWN, 'Amberhorn'], [1, 0], { winningAnimals: ['Elk', 'Owl'], animals: ['Fox', 'Owl'] }),
  round([AGGREGATOR, 'Golden Orchard'], [4, 0]),
  round([STUDIO, 'Roulette'], [2, 0], {
    number: 8,
    color: 2,
    selectionResult: [{ selection: 14, stake: 2, state: 'Lost' }],
  }),
  round([STUDIO, 'RouletteFr'], [1, 2], {
    number: 9,
    color: 1,
    selectionResult: [{ selection: 13, stake: 1, state: 'Won' }],
  }),
  round([STUDIO, 'Keno'], [1, 3], { winningItems: [3, 9, 20, 41, 66] }, { numbers: [9, 20, 41] }),
  round([STUDIO, 'LostPyramid'], [2, 0], { selection: [1, 3, 2] }, { pickNumber: 2, multiplier: 3 }),
  round([STUDIO, 'LuckyDolphin'], [2, 5], { selection: [2, 1] }, { pickNumber: 1, multiplier: 2.5 }),
  round([STUDIO, 'SpinAndWin'], [1, 5], { number: 5, selectionResult: [{ number: 5, stake: 1 }] }),
  round([STUDIO, 'Penalty'], [1, 2], { selectionResult: [1, 2, 5, 1, 3, 10] }),
  round(
    [STUDIO, 'DiamondRush'],
    [1, 0],
    { selection: [{ action: 'Pick' }, { action: 'Pick' }, { action: 'Pick' }] },
    { minesNumber: 3 },
  ),
  round(
    [STUDIO, 'PenaltyShoot'],
    [1, 3],
    { selection: [{ action: 'Pick' }, { action: 'Pick' }, { action: 'CashOut' }] },
    { difficulty: 'Medium' },
  ),
  { ...round([OWN, 'Roulette'], [5, 5]), state: 'Refunded' },
  { ...round([OWN, 'Rondivo'], [2, 0]), state: 'Pending' },
];
