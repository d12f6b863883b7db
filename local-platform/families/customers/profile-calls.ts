import { Router } from 'express';
import { OperationDetail } from '../../../src/core/wire/account-history.ts';
import { CustomerState } from '../../../src/core/wire/customer.ts';
import { ApiFailure } from '../../core/api-failure.ts';
import type { PlatformCore } from '../../core/family.ts';
import type { CaptchaTokens } from '../outside/captcha-tokens.ts';
import type { Customers } from './customers.ts';
import { identityDocuments } from './identity-documents.ts';
import { brokenPasswordRule, isFieldAccepted, isTooYoung, LONGEST_TEXT, ownDetails } from './registration-rules.ts';
import type { SentCodes } from './sent-codes.ts';

const INVALID_CAPTCHA = 12;
const TOO_MANY_CODES = -1;
const EMAIL_TAKEN = 0;

/** Why a customer who is logged in cannot have a new password. The password rules come first, as 1 to 5. */
const ChangeRefusal = { FirstPasswordRule: 1, WrongOldPassword: 6, SamePasswordReuse: 9 } as const;

/** The same for somebody who has forgotten the old one, with numbers of its own. */
const ResetRefusal = {
  IncorrectCode: 0,
  ExpiredCode: 1,
  FirstPasswordRule: 2,
  CodeNotFound: 9,
  TooManyAttempts: 10,
} as const;

type Texts = Record<string, string | null>;

/** What customers change about themselves, below "profile/" of the customer API. */
export function profileCalls(
  { clock, operator }: PlatformCore,
  customers: Customers,
  codes: SentCodes,
  captcha: CaptchaTokens,
): Router {
  const routes = Router();
  routes.use(identityDocuments(operator, customers));
  const brokenRule = (password: unknown): number =>
    brokenPasswordRule(password, operator.securityPolicy.passwordPolicyRequirements);

  routes.get('/balance', (request, response) => {
    response.json(customers.from(request).sums);
  });
  routes.post('/validate', (request, response) => {
    const customer = customers.from(request);
    const { validationCode } = request.body as Texts;
    if (customer.info.state & CustomerState.Blacklisted) throw new ApiFailure(400, 0);
    if (codes.try(`validate ${customer.id}`, validationCode) !== 'right') throw new ApiFailure(400, 0);
    const wasValidated = customer.info.state & CustomerState.LoginValidated;
    customer.change({ state: customer.info.state | CustomerState.LoginValidated });
    const gift = operator.configuration.global?.freeBetRefereeBonusAmount;
    if (customer.invitedBy && !wasValidated && gift) {
      customer.book({ type: 'Bonus', freeAmount: gift, detail: OperationDetail.ReferralRegistration });
    }
    response.json({});
  });
  routes.post('/reset-validationcode', (request, response) => {
    const { recaptchaToken, mfaScope } = request.body as { recaptchaToken?: string; mfaScope?: boolean };
    captcha.require(recaptchaToken, INVALID_CAPTCHA);
    const blockedUntil = codes.send(`${mfaScope ? 'unlock' : 'validate'} ${customers.from(request).id}`);
    if (blockedUntil) throw new ApiFailure(400, TOO_MANY_CODES, { endRestrictionDate: blockedUntil });
    response.json({});
  });
  routes.post('/unlock-account', (request, response) => {
    const customer = customers.from(request);
    const { login, validationCode } = request.body as Texts;
    const isOwnLogin = customers.withLogin(login) === customer;
    if (!isOwnLogin || codes.try(`unlock ${customer.id}`, validationCode) !== 'right') throw new ApiFailure(400, 0);
    customer.change({ isLocked: false });
    response.json({});
  });

  routes.post('/changePassword', (request, response) => {
    const customer = customers.from(request);
    const { oldPassword, newPassword } = request.body as Texts;
    if (oldPassword !== customer.password) throw new ApiFailure(400, ChangeRefusal.WrongOldPassword);
    const broken = brokenRule(newPassword);
    if (broken >= 0) throw new ApiFailure(400, ChangeRefusal.FirstPasswordRule + broken);
    if (newPassword === oldPassword) throw new ApiFailure(400, ChangeRefusal.SamePasswordReuse);
    customer.change({ password: newPassword!, mustChangePassword: false });
    response.json({});
  });
  routes.post('/lost-password', (request, response) => {
    const { login, recaptchaToken } = request.body as Texts;
    captcha.require(recaptchaToken, INVALID_CAPTCHA);
    const customer = customers.withLogin(login);
    if (!customer) throw new ApiFailure(404, 0);
    if (codes.send(`reset ${customer.id}`)) throw new ApiFailure(409, TOO_MANY_CODES);
    response.json({});
  });
  routes.post('/reset-password', (request, response) => {
    const { login, validationCode, newPassword } = request.body as Texts;
    const customer = customers.withLogin(login);
    if (!customer) throw new ApiFailure(404, 0);
    const purpose = `reset ${customer.id}`;
    if (!codes.isWaitedFor(purpose)) throw new ApiFailure(400, ResetRefusal.CodeNotFound);
    // The rules come first: a code that is spent on a refused password would be lost.
    const broken = brokenRule(newPassword);
    if (broken >= 0) throw new ApiFailure(400, ResetRefusal.FirstPasswordRule + broken);
    const answer = codes.try(purpose, validationCode);
    if (answer === 'expired') throw new ApiFailure(400, ResetRefusal.ExpiredCode);
    if (answer === 'too many tries') throw new ApiFailure(400, ResetRefusal.TooManyAttempts);
    if (answer === 'wrong') throw new ApiFailure(400, ResetRefusal.IncorrectCode);
    customer.change({ password: newPassword!, mustChangePassword: false });
    customers.sessions.endAllOf(customer);
    response.json({});
  });

  routes.put('/accept-gcu', (request, response) => {
    customers.from(request).change({ hasAcceptedGcu: true });
    response.json({});
  });
  routes.put('/email', (request, response) => {
    const customer = customers.from(request);
    const { email } = request.body as { email: string };
    const owner = customers.withEmail(email);
    if (owner && owner !== customer) throw new ApiFailure(400, EMAIL_TAKEN);
    customer.change({ profile: { email } });
    response.json({});
  });
  routes.put('/', (request, response) => {
    const customer = customers.from(request);
    const details = request.body as Texts;
    checkDetails(details);
    const { email } = customer.info.profile;
    customer.change({ profile: { ...ownDetails(details), email } });
    response.json({});
  });
  return routes;

  /** What is not sent stays as it is. */
  function checkDetails(details: Texts): void {
    const fields = operator.securityPolicy.profilePolicyRequirements?.fields ?? [];
    const isAccepted = fields.every((field) => {
      const value = details[field.name === 'address' ? 'street' : field.name];
      return value === undefined || isFieldAccepted(field, value);
    });
    const isTooLong = Object.values(ownDetails(details)).some((text) => String(text).length > LONGEST_TEXT);
    if (!isAccepted || isTooLong || isTooYoung(details['birthdate'], operator.configuration, clock.now())) {
      throw new ApiFailure(400, 0);
    }
  }
}
