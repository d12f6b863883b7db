import type { CustomerInfo } from '../../../src/core/wire/customer.ts';
import type { Language } from '../../world/text.ts';

/** What the platform itself says in a customer's record. It is kept in English, and read in the language of the site. */
const WORDS = {
  backMissing: {
    en: 'The back of your identity card is missing.',
    fr: 'Il manque le verso de votre carte d’identité.',
  },
  expired: { en: 'The document is no longer valid.', fr: 'Le document n’est plus valable.' },
  silver: { en: 'Silver', fr: 'Argent' },
};
export const { backMissing, expired, silver } = WORDS;

/** The record as the customer reads it. What the controls have written stays as it is. */
export function recordIn(language: Language, info: CustomerInfo): CustomerInfo {
  const read = (text: string): string => Object.values(WORDS).find(({ en }) => en === text)?.[language] ?? text;
  const { profile, notificationInformations: news } = info;
  const reason = profile.reason && read(profile.reason);
  const level = news?.loyaltyStatus;
  return {
    ...info,
    profile: reason ? { ...profile, reason, message: reason } : profile,
    ...(level ? { notificationInformations: { ...news, loyaltyStatus: { ...level, name: read(level.name) } } } : {}),
  };
}
