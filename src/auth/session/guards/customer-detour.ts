import { hasFlag } from '../../../core/has-flag';
import { type CustomerInfo, CustomerState } from '../../../core/wire/customer';

const contains =
  (...parts: string[]) =>
  (address: string): boolean =>
    parts.some((part) => address.includes(part));

const isHelp = contains('about/content/help');
const isPasswordReset = contains('/myaccount/reset-password');
const isRegistrationOrUnlock = contains('step1', 'step2', 'unlock');

/** The page that a customer must see before the one asked for; null when there is none. */
export function customerDetour(
  customer: Pick<CustomerInfo, 'state' | 'isLocked' | 'mustChangePassword'> | null,
  address: string,
): string | null {
  if (!customer || isHelp(address)) return null;
  if (customer.mustChangePassword) return isPasswordReset(address) ? null : '/myaccount/reset-password';
  if (isRegistrationOrUnlock(address)) return null;
  if (!hasFlag(customer.state, CustomerState.LoginValidated)) return '/myaccount/registration/step2';
  return customer.isLocked ? '/myaccount/unlock' : null;
}
