import type { PrivacyConsent } from '../../core/privacy/privacy.service';
import type { OperatorConfiguration } from '../../core/wire/operator-configuration';

/**
 * Whether the analytics tags may load. An operator that names what it asks consent for waits for the answer; one that
 * names nothing asks no consent, but a visitor who has refused is heard there too.
 */
export function mayLoadTags(
  privacy: OperatorConfiguration['privacyConfiguration'],
  answer: PrivacyConsent | null,
): boolean {
  const allowed = answer?.consents.analytics === true;
  return privacy?.consents ? privacy.consents.analytics && allowed : !answer || allowed;
}
