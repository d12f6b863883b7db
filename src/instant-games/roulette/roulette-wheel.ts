import { RouletteColor, RouletteParityType } from '../../core/wire/enumerations';

export interface RouletteWheelItem {
  number: number;
  color: RouletteColor;
  type: RouletteParityType;
}

/** The pockets clockwise, the first one at the top of the wheel. */
export const wheelItems: readonly RouletteWheelItem[] = [1, 8, 9, 2, 7, 6, 11, 4, 0, 5, 12, 3, 10].map((number) => {
  if (!number) return { number, color: RouletteColor.Green, type: RouletteParityType.None };
  return number % 2
    ? { number, color: RouletteColor.Red, type: RouletteParityType.Odd }
    : { number, color: RouletteColor.Black, type: RouletteParityType.Even };
});

const POCKET = 27.7;

/** Where wheel and ball go, in degrees, and where both lie afterwards. `turn` is how far the wheel turns, up to 360. */
export function anglesOf(number: number, turn: number) {
  const place = wheelItems.findIndex((item) => item.number === number) * POCKET;
  return {
    wheel: 1080 + turn,
    ball: place - 1800 + 180 + turn - 5,
    rest: { wheel: turn, ball: place + turn + 180 },
  };
}
