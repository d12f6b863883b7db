import { Router } from 'express';
import type { PlatformCore } from '../../core/family.ts';
import { POOLS } from '../../world/races/racing-data.ts';
import { coupons } from './coupons/index.ts';

/** What stands beside the races: their live film, the pictures of their bet types, and what is printed of them. */
export function raceExtras(core: PlatformCore): Router {
  const routes = Router();
  routes.use('/coupons', coupons(core));
  routes.get('/events/horse-racing/streaming-url', (_request, response) => {
    response.json({ url: '/platform/outside/races.webm' });
  });
  routes.get('/bet-types/horse-racing/with-icons', (_request, response) => {
    response.json(POOLS.map(({ id }) => ({ id, iconUrl: `/assets/images/horse-racing/bettype-${id}.svg` })));
  });
  return routes;
}
