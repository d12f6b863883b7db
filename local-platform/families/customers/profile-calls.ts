import { Router } from 'express';
import { CustomerState, KycProfileStatus } from '../../../src/core/wire/customer.ts';
import { ApiFailure } from '../../core/api-failure.ts';
import type { PlatformCore } from '../../core/family.ts';
import type { CaptchaTokens } from '../outside/captcha-tokens.ts';
import type { Customers } from './customers.ts';
import { brokenPasswordRule, ownDetails } from './registration-rules.ts';
import type { SentCodes } from './sent-codes.ts';

const INVALID_CAPTCHA = 12;
const TOO_MANY_CODES = -1;
const EMAIL_TAKEN = 0;

/** Why a customer who is logged in cannot have a new password. The password rules come first, as 1 to 5. */
const ChangeRefusal = { FirstPasswordRule: 1, WrongOldPassword: 6, SamePasswordReuse: 9 } as const;

/** The same for somebody who has forgotten the old one, with numbers of its own. */
const ResetRefusal = { IncorrectCode: 0, FirstPasswordRule: 2, CodeNotFound: 9, TooManyAttempts: 10 } as const;

type Texts = Record<string, string | null>;

/** What customers change about themselves, below "profile/" of the customer API. */
export function profileCalls(
  { operator }: PlatformCore,
  customers: Customers,
  codes: SentCodes,
  captcha: CaptchaTokens,
): Router {
  const routes = Router();
  const brokenRule = (password: unknown): number =>
    brokenPasswordRule(password, operator.securityPolicy.passwordPolicyRequirements);

  routes.get('/balance', (request, response) => {
    response.json(customers.from(request).sums);
  });
  routes.post('/validate', (request, response) => {
    const customer = customers.from(request);
    const { validationCode } = request.body as Texts;
    if (codes.try(`validate ${customer.id}`, validationCode) !== 'right') throw new ApiFailure(400, 0);
    const wasValidated = customer.info.state & CustomerState.LoginValidated;
    customer.change({ state: customer.info.state | CustomerState.LoginValidated });
    const gift = operator.configuration.global?.freeBetRefereeBonusAmount;
    if (customer.invitedBy && !wasValidated && gift) customer.book({ type: 'Bonus', freeAmount: gift });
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
  routes.put('/status', (request, response) => {
    customers.from(request).change({ profile: { profileStatus: KycProfileStatus.ToBeVerified } });
    response.json({});
  });
  routes.put('/', (request, response) => {
    const customer = customers.from(request);
    const { email } = customer.info.profile;
    customer.change({ profile: { ...ownDetails(request.body as Texts), email } });
    response.json({});
  });
  return routes;
}
