import { Router } from 'express';
import type { Family, PlatformCore } from '../../core/family.ts';

/** The customer API's answers about the operator. */
export function operatorData({ operator }: PlatformCore): Family {
  const routes = Router();
  routes.get('/operatordata/commercial-code', (_request, response) => {
    response.type('text/plain').send(operator.code);
  });
  routes.post('/visitor', (_request, response) => {
    response.json({});
  });
  return { base: 'customer', routes, reset: () => undefined };
}
