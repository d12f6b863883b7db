export type RouletteNumberColor = 'Green' | 'Red' | 'Black';

const RED = [1, 3, 5, 7, 9, 12, 14, 16, 18, 19, 21, 23, 25, 27, 30, 32, 34, 36];
const ALL = Array.from({ length: 37 }, (_one, number) => number);

/** The numbers of the wheel, from 0 to 36. */
export const ROULETTE_NUMBERS: readonly { readonly number: number; readonly color: RouletteNumberColor }[] = ALL.map(
  (number) => ({ number, color: number === 0 ? 'Green' : RED.includes(number) ? 'Red' : 'Black' }),
);

/** As they stand on the wheel. After the last one comes 0 again. */
export const ROULETTE_WHEEL: readonly number[] = [
  0, 32, 15, 19, 4, 21, 2, 25, 17, 34, 6, 27, 13, 36, 11, 30, 8, 23, 10, 5, 24, 16, 33, 1, 20, 14, 31, 9, 22, 18, 29, 7,
  28, 12, 35, 3, 26,
];

/** One choice of a market: the kind of its item (`betTypeItemId`) in every round, and the numbers that win. */
export interface SpinAndWinChoice {
  readonly id: number;
  readonly numbers: readonly number[];
}

const from = (first: number, count: number, step = 1): number[] =>
  Array.from({ length: count }, (_one, index) => first + index * step);
const ofColor = (wanted: RouletteNumberColor): number[] =>
  ROULETTE_NUMBERS.filter(({ color }) => color === wanted).map(({ number }) => number);

/** Item ids run on in the order of the choices. */
function choices(firstId: number, ...covered: readonly (readonly number[])[]): SpinAndWinChoice[] {
  return covered.map((numbers, index) => ({ id: firstId + index, numbers }));
}

const ZERO = [0];
const ROWS = from(1, 12, 3);

/** Numbers that share an edge on the table, where 0 lies along the first row. */
const SPLITS = [
  [0, 1],
  [0, 2],
  [0, 3],
  ...ROWS.flatMap((first) => [
    [first, first + 1],
    [first + 1, first + 2],
    ...(first < 34 ? from(first, 3).map((number) => [number, number + 3]) : []),
  ]),
];

/** The choices of each market by its bet type. Pages may show them in another order, such as with the 0 at the end. */
export const SPIN_AND_WIN_CHOICES: Readonly<Record<number, readonly SpinAndWinChoice[]>> = {
  30043: choices(3155, ...ALL.map((number) => [number])),
  30044: choices(3192, from(1, 18, 2), from(2, 18, 2)),
  30045: choices(3194, ZERO, from(1, 18), from(19, 18)),
  30046: choices(3197, ZERO, from(1, 12), from(13, 12), from(25, 12)),
  30047: choices(3201, ZERO, ofColor('Red'), ofColor('Black')),
  30048: choices(3204, ...SPLITS),
  30049: choices(3264, ZERO, ...ROWS.map((first) => from(first, 3))),
  30050: choices(
    3277,
    ZERO,
    ...ROWS.slice(0, -1).flatMap((first) => [first, first + 1].map((n) => [n, n + 1, n + 3, n + 4])),
  ),
  30051: choices(3300, from(0, 4)),
  30052: choices(3302, ZERO, ...ROWS.slice(0, -1).map((first) => from(first, 6))),
  30053: choices(3314, ZERO, from(1, 12, 3), from(2, 12, 3), from(3, 12, 3)),
  30054: choices(3318, ...ALL.map(neighborsOf)),
  30055: choices(3355, ZERO, ...from(1, 6, 6).map((place) => ROULETTE_WHEEL.slice(place, place + 6))),
};

/** A number between the two before it and the two after it on the wheel. */
function neighborsOf(number: number): number[] {
  const place = ROULETTE_WHEEL.indexOf(number);
  return from(place - 2, 5).map((at) => ROULETTE_WHEEL.at(at % ROULETTE_WHEEL.length)!);
}
