import { pick } from '../world/random.ts';
import { bets, type OwnGame } from './own-game.ts';

/** The fields in the order of the wheel; 0 turns it once more. */
export const FIELDS = [
  40, 0, 2, 4, 2, 5, 4, 2, 5, 2, 10, 2, 0, 5, 4, 2, 20, 2, 4, 2, 10, 2, 4, 2, 5, 0, 4, 2, 5, 2, 4, 10, 5, 2, 20, 2, 0,
  2, 4, 2, 5, 2, 4, 2, 10, 2, 4, 2, 5,
];

/** The field that is drawn is the case that wins. */
export const spinAndWin: OwnGame = {
  cases: ['2', '4', '5', '10', '20', '40'],
  draw: (random) =>
    pick(
      random,
      FIELDS.filter((field) => field),
    ),
  play(number, selection, random) {
    const positions = FIELDS.flatMap((field, position) => (field === number ? [position] : []));
    let respins = 0;
    while (pick(random, FIELDS) === 0) respins++;
    return {
      result: { number, position: pick(random, positions), respins },
      kept: { number, selectionResult: bets(selection, (placed) => placed === number) },
      earning: (selection[number] ?? 0) * number,
    };
  },
};
