import { inNextRow } from './in-next-row';

/** Three in a row, but the last row has one wide button and stands a little crooked. */
const places = [
  ...[0, 50, 100].map((left) => ({ left, top: 0, width: 40, height: 40 })),
  ...[0, 50, 100].map((left) => ({ left, top: 50, width: 40, height: 40 })),
  { left: 0, top: 100, width: 90, height: 40 },
  { left: 100, top: 104, width: 40, height: 40 },
];

describe('inNextRow', () => {
  it.each([
    [1, 1, 4],
    [4, -1, 1],
    [4, 1, 6],
    [5, 1, 7],
    [7, -1, 5],
    [6, -1, 3],
    [2, -1, -1],
    [6, 1, -1],
  ])('from %i by %i reaches %i', (from, direction, reached) => {
    expect(inNextRow(places[from]!, places, direction)).toBe(reached);
  });
});
