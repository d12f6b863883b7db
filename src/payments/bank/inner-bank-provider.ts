import type { PaymentProvider } from '../../core/wire/payments';
import { innerProviderOf } from '../requests/provider-names';

/** A bank service without a parent is named by the address alone. */
export function innerBankProviderOf(provider: PaymentProvider): string | undefined {
  return provider.parentProviderName ? innerProviderOf(provider) : undefined;
}
