import { angleOf, stopsOf } from './wheel';

it('stops on the field that was drawn, after a free turn for each field that gives one', () => {
  expect(stopsOf({ position: 0, respins: 0 })).toEqual([0]);
  const turns = [0, 0.4, 0.99];
  expect(stopsOf({ position: 7, respins: 3 }, () => turns.shift()!)).toEqual([1, 12, 36, 7]);
  expect([angleOf(0, 0), angleOf(49 / 4, 0), angleOf(7, 1).toFixed(2)]).toEqual([-1080, -1170, '-2211.43']);
});
