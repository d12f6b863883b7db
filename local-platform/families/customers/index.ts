import { Router } from 'express';
import type { Family, PlatformCore } from '../../core/family.ts';
import type { CaptchaTokens } from '../outside/captcha-tokens.ts';
import type { CustomerChanges } from './customer.ts';
import type { Customers } from './customers.ts';
import { profileCalls } from './profile-calls.ts';
import { pushRegistrations } from './push-registrations.ts';
import { registrationCalls } from './registration-calls.ts';
import { SentCodes } from './sent-codes.ts';
import { sessionCalls } from './session-calls.ts';

/** The customer API's calls of a customer: session, registration, profile and devices. */
export function customerCalls(core: PlatformCore, customers: Customers, captcha: CaptchaTokens): Family {
  const codes = new SentCodes(core.clock);
  const push = pushRegistrations(customers);

  const routes = Router();
  routes.use('/authentication', sessionCalls(customers, core));
  routes.use(
    '/profile',
    registrationCalls(core, customers, codes, captcha),
    profileCalls(core, customers, codes, captcha),
  );
  routes.use('/notifications', push.routes);
  // The platform only counts how often an outside widget was shown, and how often it failed.
  routes.post(['/widgets/:id', '/widgets/:id/error'], (_request, response) => {
    response.json({});
  });

  const controls = Router();
  controls.patch('/customers/:login', (request, response) => {
    const customer = customers.withLogin(request.params.login);
    customer?.change(request.body as CustomerChanges);
    response.status(customer ? 200 : 404).json(customer?.info ?? {});
  });
  controls.delete('/customers/:login/sessions', (request, response) => {
    const customer = customers.withLogin(request.params.login);
    if (customer) customers.sessions.endAllOf(customer);
    response.status(customer ? 200 : 404).json({});
  });

  return {
    base: 'customer',
    routes,
    controls,
    reset: () => [customers, codes, push].forEach((part) => part.reset()),
  };
}
