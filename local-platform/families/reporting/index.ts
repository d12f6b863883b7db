import { Router } from 'express';
import type { Family, PlatformCore } from '../../core/family.ts';
import { betHistory } from './bet-history.ts';
import { movements } from './movements.ts';

/** What a customer has done, below "reporting/" of the customer API. */
export function reporting(core: PlatformCore): Family {
  const routes = Router();
  routes.use('/reporting', betHistory(core), movements(core));
  return { base: 'customer', routes, reset: () => undefined };
}
