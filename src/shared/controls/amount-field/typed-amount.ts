import { roundHalfEven } from '../../../core/money/rounding';
import type { I18nService } from '../../../core/translations/i18n.service';

/** Both ends count. */
export interface AmountBounds {
  /** 0 is no bound, and so for `most`. */
  least?: number | null;
  most?: number | null;
  /** The most that the customer has for it. With 0 there is nothing left. */
  available?: number;
}

export interface TypedAmount {
  /** In whole smallest units; null when it cannot be sent. */
  amount: number | null;
  /** The bound that is in the way. */
  broken: keyof AmountBounds | null;
  /** Also where nothing stands. */
  isNumber: boolean;
}

/** What the number that a customer has typed comes to. NaN is none, and 0 stands for an empty field too. */
export function readAmount(
  value: number,
  { least, most, available }: AmountBounds,
  { numberOfDecimals }: { numberOfDecimals: number },
): TypedAmount {
  const isNumber = !Number.isNaN(value);
  if (!value || !isNumber) return { amount: null, broken: null, isNumber };
  const broken = least && value < least ? 'least' : most && value > most ? 'most' : null;
  const isTooMuch = !broken && available !== undefined && value > available;
  if (broken || isTooMuch) return { amount: null, broken: broken ?? 'available', isNumber };
  return { amount: roundHalfEven(value, numberOfDecimals) || null, broken: null, isNumber };
}

/** In a form that is read again. */
export function writeAmount(amount: number, i18n: Pick<I18nService, 'formatCurrencySync'>): string {
  return i18n.formatCurrencySync(amount);
}
