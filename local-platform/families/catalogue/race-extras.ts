import { Router } from 'express';
import type { PlatformCore } from '../../core/family.ts';
import { coupons } from './coupons/index.ts';

/** What stands beside the races: their live film, and what is printed of them. */
export function raceExtras(core: PlatformCore): Router {
  const routes = Router();
  routes.use('/coupons', coupons(core));
  routes.get('/events/horse-racing/streaming-url', (_request, response) => {
    response.json({ url: '/platform/outside/races.webm' });
  });
  return routes;
}
