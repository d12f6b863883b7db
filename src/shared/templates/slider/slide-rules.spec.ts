import { swipeDirection, travels } from './slide-rules';

it.each([
  { name: 'to the left: the next one', x: -31, y: 10, time: 101, leads: 1 },
  { name: 'to the right: the one before', x: 31, y: -10, time: 101, leads: -1 },
  { name: 'exactly 30 pixels', x: 30, y: 0, time: 500, leads: undefined },
  { name: 'exactly 100 milliseconds', x: -200, y: 0, time: 100, leads: undefined },
  { name: 'rather a scroll', x: 90, y: 30, time: 500, leads: undefined },
])('a swipe $name', ({ x, y, time, leads }) => {
  expect(swipeDirection({ x: 500, y: 300, time: 1000 }, { x: 500 + x, y: 300 + y, time: 1000 + time })).toBe(leads);
});

it.each([
  { count: 4, from: 0, to: 1, direction: 1, paths: ['0 0→-1', '1 1→0', '2 2→1', '3 -1→-2'] },
  { count: 4, from: 0, to: 3, direction: -1, paths: ['0 0→1', '1 1→2', '2 -2→-1', '3 -1→0'] },
  { count: 6, from: 4, to: 1, direction: -1, paths: ['0 -2→-1', '1 -1→0', '4 0→1', '5 1→2'] },
] as const)(
  'from slide $from to $to of $count, everything moves by one width',
  ({ count, from, to, direction, paths }) => {
    const moves = travels(count, from, to, direction).map(({ slide, start, end }) => `${slide} ${start}→${end}`);
    expect(moves.sort()).toEqual(paths);
  },
);
