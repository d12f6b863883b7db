import { clearedShare, isAllScratched } from './card';

const WON = { balls: [5, 200, 5, 1, 2], gain: 5, paidAmount: 5 };
const LOST = { balls: [200, 1, 2, 10, 20], gain: 5, paidAmount: 0 };

it.each([
  ['the two winning balls and the gain', WON, true, [0, 2], true],
  ['the two winning balls without the gain', WON, false, [0, 2], false],
  ['one winning ball among four', WON, true, [0, 1, 3, 4], false],
  ['four balls of a lost card', LOST, true, [0, 1, 2, 3], false],
  ['all balls of a lost card', LOST, true, [0, 1, 2, 3, 4], true],
  ['all balls without the gain', LOST, false, [0, 1, 2, 3, 4], false],
])('%s: the card is over or not', (_, card, isGainFree, balls, isOver) => {
  expect(isAllScratched(card, { isGainFree, balls: new Set(balls) })).toBe(isOver);
});

it('tells how much of a cover is gone by its transparent pixels', () => {
  const pixels = new Uint8ClampedArray(80 * 80 * 4).fill(0);
  for (let pixel = 0; pixel < 80 * 20; pixel++) pixels[4 * pixel + 3] = 255;
  expect(clearedShare(pixels)).toBe(75);
});
