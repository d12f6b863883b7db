import type { CustomerInfo } from '../../../src/core/wire/customer.ts';
import type { Language } from '../../world/text.ts';

/** Why a document was not enough. A customer reads it in the language of the site. */
export const REASONS = {
  backMissing: {
    en: 'The back of your identity card is missing.',
    fr: 'Il manque le verso de votre carte d’identité.',
  },
  expired: { en: 'The document is no longer valid.', fr: 'Le document n’est plus valable.' },
};

/** The record as the customer reads it. What the controls have written stays as it is. */
export function withReasonIn<Info extends Pick<CustomerInfo, 'profile'>>(language: Language, info: Info): Info {
  const reason = Object.values(REASONS).find(({ en }) => en === info.profile.reason)?.[language];
  return reason ? { ...info, profile: { ...info.profile, reason, message: reason } } : info;
}
