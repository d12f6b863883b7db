import type { LocaleFormats } from '../wire/locale-file';

type Separators = Pick<LocaleFormats, 'decimalSeparator' | 'thousandSeparator'>;

/** Reads a number that a customer typed. NaN when it is none. */
export function readNumber(text: string, separators: Separators | undefined): number {
  if (!separators) return readDecimal(text);
  const digits = separators.thousandSeparator ? text.replaceAll(separators.thousandSeparator, '') : text;
  const split = digits.lastIndexOf(separators.decimalSeparator);
  if (split < 0) return readDecimal(digits);
  const whole = digits.slice(0, split);
  const fraction = digits.slice(split + separators.decimalSeparator.length);
  if (!/^\d*$/.test(fraction) || Number.isNaN(readDecimal(whole || '0'))) return NaN;
  return Number(`${whole || '0'}.${fraction || '0'}`);
}

function readDecimal(text: string): number {
  return text.trim() === '' ? NaN : Number(text);
}
