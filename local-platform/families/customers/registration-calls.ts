import { Router } from 'express';
import type { CustomerProfile } from '../../../src/core/wire/customer.ts';
import { ApiFailure } from '../../core/api-failure.ts';
import type { PlatformCore } from '../../core/family.ts';
import type { CaptchaTokens } from '../outside/captcha-tokens.ts';
import type { Customers } from './customers.ts';
import { isTooYoung, brokenPasswordRule, isFieldAccepted, ownDetails } from './registration-rules.ts';
import type { SentCodes } from './sent-codes.ts';

/** Why a registration is refused. The five password rules come first, as 1 to 5. */
const Refusal = {
  FirstPasswordRule: 1,
  LoginPatternMismatch: 6,
  LoginAlreadyExists: 8,
  ReferrerCodeNotFound: 10,
  ProfileFieldError: 11,
  InvalidCaptcha: 12,
  ReferralNotActive: 13,
  DuplicateEmail: 15,
  UnderageCustomer: 17,
} as const;

/** Who registers with this e-mail is refused as blacklisted. */
const BLACKLISTED_EMAIL = 'blacklisted@mail.example';

interface Registration {
  login?: string;
  password?: string;
  referrerCode?: string | null;
  email?: string;
  profile?: Record<string, string> | null;
  recaptchaToken?: string | null;
}

export function registrationCalls(
  { clock, operator }: PlatformCore,
  customers: Customers,
  codes: SentCodes,
  captcha: CaptchaTokens,
): Router {
  const routes = Router();
  routes.post('/check-infos', (request, response) => {
    checkLogin(request.body as Registration);
    response.json(true);
  });
  routes.post('/', (request, response) => {
    const asked = request.body as Registration;
    captcha.require(asked.recaptchaToken, Refusal.InvalidCaptcha);
    const profile = asked.profile ?? {};
    checkLogin({ email: profile['email'], ...asked });
    checkProfile(profile);
    if (profile['email'] === BLACKLISTED_EMAIL) return void response.json({ state: 'Blacklisted' });

    const customer = customers.register(asked.login!.trim(), asked.password!, profileOf(profile, asked.login!));
    customer.invitedBy = customers.withReferralCode(asked.referrerCode ?? '') ?? null;
    codes.send(`validate ${customer.id}`);
    response.json({ state: 'None' });
  });
  return routes;

  function checkLogin({ login = '', password, referrerCode, email }: Registration): void {
    const { loginPoliciesRequirements, passwordPolicyRequirements } = operator.securityPolicy;
    if (!loginPoliciesRequirements.some(({ pattern }) => new RegExp(pattern).test(login.trim()))) {
      throw new ApiFailure(400, Refusal.LoginPatternMismatch);
    }
    if (customers.withLogin(login)) throw new ApiFailure(400, Refusal.LoginAlreadyExists);
    const broken = brokenPasswordRule(password, passwordPolicyRequirements);
    if (broken >= 0) throw new ApiFailure(400, Refusal.FirstPasswordRule + broken);
    if (email && customers.withEmail(email)) throw new ApiFailure(400, Refusal.DuplicateEmail);
    if (!referrerCode) return;
    if (!operator.configuration.global?.referralActive) throw new ApiFailure(400, Refusal.ReferralNotActive);
    if (!customers.withReferralCode(referrerCode)) throw new ApiFailure(400, Refusal.ReferrerCodeNotFound);
  }

  function checkProfile(profile: Record<string, string>): void {
    const fields = operator.securityPolicy.profilePolicyRequirements?.fields ?? [];
    if (!fields.every((field) => isFieldAccepted(field, profile[field.name]))) {
      throw new ApiFailure(400, Refusal.ProfileFieldError);
    }
    if (isTooYoung(profile['birthdate'], operator.configuration, clock.now())) {
      throw new ApiFailure(400, Refusal.UnderageCustomer);
    }
  }

  function profileOf(given: Record<string, string>, login: string): CustomerProfile {
    return {
      firstName: '',
      lastName: '',
      birthdate: '',
      gender: '',
      street: '',
      city: '',
      zipCode: '',
      region: '',
      country: '',
      phoneNumber: login.includes('@') ? '' : login.trim(),
      email: login.includes('@') ? login.trim() : '',
      incomeSource: '',
      registrationDate: new Date(clock.now()).toISOString(),
      ...ownDetails(given),
    };
  }
}
