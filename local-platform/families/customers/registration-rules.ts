import type { CustomerProfile } from '../../../src/core/wire/customer.ts';
import type { PasswordPolicy, ProfileField } from '../../../src/core/wire/security-policy.ts';

/** In the order in which the platform numbers its refusals. */
const PASSWORD_RULES: ((password: string, policy: PasswordPolicy) => boolean)[] = [
  (password, policy) => password.length >= policy.requiredLength,
  (password, policy) => !policy.requireDigit || /[0-9]/.test(password),
  (password, policy) => !policy.requireLowercase || /[a-z]/.test(password),
  (password, policy) => !policy.requireNonLetterOrDigit || /[!@#$%^&*()_+=[{\]};:<>|./?,-]/.test(password),
  (password, policy) => !policy.requireUppercase || /[A-Z]/.test(password),
];

/** Position of the first rule that a password breaks, or -1. */
export function brokenPasswordRule(password: unknown, policy: PasswordPolicy): number {
  return PASSWORD_RULES.findIndex((isKept) => !isKept(typeof password === 'string' ? password : '', policy));
}

export function isFieldAccepted(field: ProfileField, value: unknown): boolean {
  if (value === undefined || value === null || value === '') return !field.required;
  if (typeof value !== 'string') return false;
  if (field.type === 'date') return !Number.isNaN(Date.parse(value));
  if (field.type === 'list') return !!field.options?.includes(value);
  return !field.pattern || new RegExp(field.pattern).test(value);
}

/** Whole years between a birth date and now. */
export function ageAt(birthdate: string, now: number): number {
  const born = new Date(birthdate);
  const today = new Date(now);
  const hadBirthday =
    today.getUTCMonth() > born.getUTCMonth() ||
    (today.getUTCMonth() === born.getUTCMonth() && today.getUTCDate() >= born.getUTCDate());
  return today.getUTCFullYear() - born.getUTCFullYear() - (hadBirthday ? 0 : 1);
}

/** What customers may say about themselves, by its name in the forms. */
const OWN_DETAILS: Record<string, keyof CustomerProfile> = {
  firstName: 'firstName',
  lastName: 'lastName',
  middleName: 'middleName',
  birthdate: 'birthdate',
  gender: 'gender',
  address: 'street',
  street: 'street',
  zipCode: 'zipCode',
  city: 'city',
  state: 'region',
  country: 'country',
  phoneNumber: 'phoneNumber',
  email: 'email',
  incomeSource: 'incomeSource',
};

export function ownDetails(given: Record<string, unknown>): Partial<CustomerProfile> {
  return Object.fromEntries(
    Object.entries(OWN_DETAILS)
      .filter(([name]) => typeof given[name] === 'string')
      .map(([name, field]) => [field, given[name]]),
  );
}
