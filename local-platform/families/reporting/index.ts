import { Router } from 'express';
import type { Family, PlatformCore } from '../../core/family.ts';
import { betHistory } from './bet-history.ts';
import { movements } from './movements.ts';
import { tickets } from './tickets.ts';

/** What a customer has done, below "reporting/" of the customer API. */
export function reporting(core: PlatformCore): Family {
  const checked = tickets(core);
  const routes = Router();
  routes.use('/reporting', betHistory(core), movements(core), checked.routes);
  return { base: 'customer', routes, reset: () => checked.reset() };
}
