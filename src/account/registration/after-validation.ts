import type { OperatorConfiguration } from '../../core/wire/operator-configuration';

/** Where a customer goes on once the account is confirmed: some operators take money only after the identity check. */
export function afterValidation(operator: Pick<OperatorConfiguration, 'knowYourCustomerConfiguration'>): string {
  const { blockDeposit } = operator.knowYourCustomerConfiguration?.customerAccessLimitationConfiguration ?? {};
  return blockDeposit ? '/myaccount/informations' : '/myaccount/deposit';
}
