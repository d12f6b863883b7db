import { RenderingPlaces } from './rendering-places';

const LONGEST = 900;

/** How many pages get a place at the same moment. */
function takeAll(places: RenderingPlaces): number {
  let taken = 0;
  while (places.take()) taken++;
  return taken;
}

it.each([
  ['slow', LONGEST / 2],
  ['failed', Infinity],
])('after %s pages few are rendered at once, and with fast ones soon as many as before', (_, time) => {
  const places = new RenderingPlaces(12, LONGEST);
  expect(takeAll(places)).toBe(12);
  for (let page = 0; page < 12; page++) places.giveBack(time);
  expect(takeAll(places)).toBe(1);
  places.giveBack(100);
  for (let page = 0; page < 60; page++) {
    places.take();
    places.giveBack(100);
  }
  expect(takeAll(places)).toBe(12);
});
