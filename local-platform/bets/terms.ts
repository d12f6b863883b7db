import type { BetCategoryType } from '../../src/core/wire/enumerations.ts';
import type { OperatorConfiguration, PaymentTax, Tax } from '../../src/core/wire/operator-configuration.ts';

/** The operator's rules for the sums of a bet. A bet keeps those of the moment at which it was placed. */
export interface Terms {
  decimals: number;
  bettingTax?: Tax;
  paymentTax?: PaymentTax;
  bonus?: OperatorConfiguration['multipleBonus'];
  /** Winnings of free bets are taxed too. */
  taxesFreeBets: boolean;
}

export function termsOf(operator: OperatorConfiguration, category: BetCategoryType): Terms {
  const isMeant = ({ betCategory }: Tax): boolean => !betCategory || betCategory === category;
  const bettingTax = operator.bettingTaxes?.find(isMeant);
  const paymentTax = operator.paymentTaxes?.find(isMeant);
  return {
    decimals: operator.currency.numberOfDecimals,
    ...(bettingTax ? { bettingTax } : {}),
    ...(paymentTax ? { paymentTax } : {}),
    ...(operator.multipleBonus ? { bonus: operator.multipleBonus } : {}),
    taxesFreeBets: !!operator.freeBetsConfiguration?.applyTax,
  };
}
