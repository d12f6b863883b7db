import { LongCountDownFormatPipe } from './long-count-down-format.pipe';

it.each([
  [999, '00 : 00 : 00'],
  [59_999, '00 : 00 : 59'],
  [3_725_000, '01 : 02 : 05'],
  [90_061_000, '25 : 01 : 01'],
  [360_000_000, '100 : 00 : 00'],
])('%i milliseconds are written as %s', (milliseconds, text) => {
  expect(new LongCountDownFormatPipe().transform(milliseconds)).toBe(text);
});
