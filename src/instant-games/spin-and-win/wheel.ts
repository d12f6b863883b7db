/** The case that wins on each field, in the order of the wheel. On 0 it turns once more. */
export const spinAndWinWheel: readonly number[] = [
  40, 0, 2, 4, 2, 5, 4, 2, 5, 2, 10, 2, 0, 5, 4, 2, 20, 2, 4, 2, 10, 2, 4, 2, 5, 0, 4, 2, 5, 2, 4, 10, 5, 2, 20, 2, 0,
  2, 4, 2, 5, 2, 4, 2, 10, 2, 4, 2, 5,
];

const RESPINS = spinAndWinWheel.flatMap((value, slot) => (value ? [] : [slot]));

/** Where the wheel stops, turn by turn: on a field that turns it once more, and at the end on the one drawn. */
export function stopsOf(
  { position, respins }: { position: number; respins: number },
  random: () => number = Math.random,
): number[] {
  return [...Array.from({ length: respins }, () => RESPINS[Math.round(3 * random())]!), position];
}

/** The wheel's rotation with that field under the pointer, in degrees, after three more rounds for each turn. */
export function angleOf(slot: number, turn: number): number {
  return -1080 * (turn + 1) - (slot * 360) / spinAndWinWheel.length;
}
