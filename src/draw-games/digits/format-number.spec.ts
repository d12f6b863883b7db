import { formatNumber } from './format-number';

it.each([
  ['', '', 2, ''],
  ['5', '', 2, '05'],
  ['0', '', 2, '00'],
  ['057', '05', 2, '57'],
  ['573', '57', 2, '57'],
  ['000', '00', 2, '00'],
  ['005', '00', 2, '05'],
  ['12', '', 4, '0012'],
  ['7', '', 3, '007'],
  ['1.5', '01', 2, '01'],
  ['5', '57', 2, '05'],
  ['0', '05', 2, ''],
  ['', '57', 2, ''],
  ['0734', '', 2, ''],
])('"%s" after "%s" with %i digits is "%s"', (typed, before, length, shown) => {
  expect(formatNumber(typed, before, length)).toBe(shown);
});
