import type { PaymentProvider } from '../../core/wire/payments';
import { type Direction, TEXTS } from './payment-failure';

type Names = Pick<PaymentProvider, 'providerName' | 'parentProviderName'>;

/** Whose service takes the payment: the name in addresses, and the key of the module. */
export function serviceOf({ parentProviderName, providerName }: Names): string {
  return parentProviderName ?? providerName;
}

/** The provider's name in requests to its service. Undefined only where its parent has the same name. */
export function innerProviderOf({ parentProviderName, providerName }: Names): string | undefined {
  return parentProviderName === providerName ? undefined : providerName;
}

/** The provider's own note on what the customer needs, or that of its service. */
export function requirementsOf(direction: Direction, { providerName, parentProviderName }: Names): string {
  const key = (name: string): string => `${TEXTS[direction]}.PROVIDER.${name.toUpperCase()}.REQUIREMENTS`;
  return [providerName, ...(parentProviderName ? [parentProviderName] : [])].map(key).join('|');
}
