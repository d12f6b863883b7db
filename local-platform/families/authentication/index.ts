import { Router } from 'express';
import { ApiFailure } from '../../core/api-failure.ts';
import type { Family } from '../../core/family.ts';
import type { Sessions } from './sessions.ts';

/** Opens every self-service terminal, in any letter case. */
const TERMINAL_CODE = 'LARK5';

/** The authentication API, with which a self-service terminal is opened by a code. */
export function authentication(sessions: Sessions): Family {
  const routes = Router();
  routes.post('/auth/token/kiosk', (request, response) => {
    const { code } = request.body as { code?: unknown };
    if (String(code).toUpperCase() !== TERMINAL_CODE) throw new ApiFailure(400, 1);
    response.json(sessions.open(null));
  });
  routes.post('/auth/refresh/kiosk', (request, response) => {
    response.json(sessions.renew(request.body, true));
  });
  routes.post('/auth/logout', (request, response) => {
    sessions.endFrom(request);
    response.json({});
  });

  const controls = Router();
  controls.patch('/sessions', (request, response) => {
    sessions.lifetime = (request.body as { lifetime: number }).lifetime;
    response.json({});
  });
  return { base: 'authentication', routes, controls, reset: () => sessions.reset() };
}
