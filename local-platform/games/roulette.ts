import { RouletteColor } from '../../src/core/wire/enumerations.ts';
import { pick } from '../world/random.ts';
import { bets, type OwnGame } from './own-game.ts';

const PLACES = { odd: 13, red: 14, black: 15, even: 16 };

/** The pockets in the order of the wheel. */
export const POCKETS = [1, 8, 9, 2, 7, 6, 11, 4, 0, 5, 12, 3, 10].map((number) => {
  if (!number) return { number, color: RouletteColor.Green, type: 'None' };
  return number % 2
    ? { number, color: RouletteColor.Red, type: 'Odd' }
    : { number, color: RouletteColor.Black, type: 'Even' };
});

export const roulette: OwnGame = {
  cases: Array.from({ length: 17 }, (_one, place) => String(place)),
  draw: (random) => pick(random, POCKETS).number,
  play(drawn, selection) {
    const { number, color } = POCKETS.find((pocket) => pocket.number === drawn)!;
    const wins = (place: number): boolean => place === number || sidesOf(number).includes(place);
    const earned = Object.entries(selection).map(([place, stake]) =>
      wins(Number(place)) ? stake * (Number(place) > 12 ? 2 : 12) : 0,
    );
    return {
      result: { number, color },
      kept: { number, color, selectionResult: bets(selection, wins) },
      earning: earned.reduce((sum, one) => sum + one, 0),
    };
  },
};

function sidesOf(number: number): number[] {
  if (!number) return [];
  return number % 2 ? [PLACES.odd, PLACES.red] : [PLACES.even, PLACES.black];
}
