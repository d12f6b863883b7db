import type { I18nService } from '../../core/translations/i18n.service';
import { stakeFault } from './stakes';

const MESSAGES = {
  minimum: 'MINIMIUM_STAKE_AMOUNT',
  maximum: 'MAXIMUM_STAKE_AMOUNT',
  increment: 'MULTIPLE_STAKE_AMOUNT',
} as const;

/** Says which rule the stake breaks first, and what it would have to be; null for a good one. */
export function stakeValidationMessage(
  i18n: I18nService,
  amount: number,
  minimum?: number,
  maximum?: number,
  increment?: number,
): string | null {
  const bounds = { minimum, maximum, increment };
  const fault = stakeFault(amount, bounds);
  if (!fault) return null;
  return i18n.translateSync(
    `BET-SLIP.BETTING_ERROR.${MESSAGES[fault]}`,
    i18n.formatCurrencySync(bounds[fault] ?? 0, true),
  );
}

/** With more systems than these, only the first and the last ones are shown. */
export const MAX_VISIBLE_SYSTEM_ROWS = 6;
