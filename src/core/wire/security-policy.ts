/** One way to log in: by phone number, by e-mail, with a card. */
export interface LoginPolicy {
  prefix: string;
  iconUrl: string;
  /** Regular expression on prefix and text. */
  pattern: string;
  mode?: 'External';
}

export interface ProfileField {
  name: string;
  type: 'text' | 'list' | 'date';
  required: boolean;
  updateIgnored: boolean;
  needTranslation: boolean;
  pattern?: string;
  description?: string;
  options?: string[];
}

export interface PasswordPolicy {
  requiredLength: number;
  requireDigit: boolean;
  requireLowercase: boolean;
  requireUppercase: boolean;
  requireNonLetterOrDigit: boolean;
  requireConfirmation: boolean;
}

/** The operator's rules for logins, passwords and profiles. */
export interface SecurityPolicy {
  loginPoliciesRequirements: LoginPolicy[];
  passwordPolicyRequirements: PasswordPolicy;
  /** Present: the registration has three steps. */
  profilePolicyRequirements?: { required: boolean; fields: ProfileField[] };
  captchaProvider?: {
    recaptchaV3?: { enabled: boolean; recaptchaSiteKey: string };
    turnstile?: { enabled: boolean; siteKey: string };
  };
}
