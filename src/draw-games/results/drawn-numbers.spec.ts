import type { EventOnWire } from '../../core/wire/catalogue';
import { withDrawnNumbers } from './drawn-numbers';

it.each([
  ['812 3 15 22 41 E 7', 49, '3 15 22 41', '7'],
  ['812 3 15 E 7 E', 49, '3 15', '7 E'],
  ['812 8 23 46', 90, '8 23 46', ''],
  ['812 5 7 62', 999, '005 07 62', ''],
  [undefined, 90, '', ''],
])('the result "%s" is read', (result, maxBaseNumber, numbers, extra) => {
  const draw = { result, drawGameRule: { maxBaseNumber }, expectedStart: '2026-06-17T18:30:00Z' } as EventOnWire;
  const read = withDrawnNumbers(draw);
  expect((read.baseSelectionAsStringArray ?? read.baseSelection)?.join(' ')).toBe(numbers);
  expect(read.extraSelection?.join(' ')).toBe(extra);
});
