import { Router } from 'express';
import type { Family, PlatformCore } from '../../core/family.ts';
import type { Seats } from '../../games/seats.ts';
import { categories } from './categories.ts';
import { draws } from './draws.ts';
import { instantGames } from './instant-games.ts';
import { instantLeagues } from './instant-leagues.ts';
import { matches } from './matches.ts';
import { raceExtras } from './race-extras.ts';
import { races } from './races.ts';
import { virtualEvents } from './virtual-events.ts';

/** The events API: everything that the operator offers to bet on. */
export function catalogue(core: PlatformCore, seats: Seats): Family {
  const { events } = core;
  const { matches: book, virtual } = events;
  const routes = Router();
  routes.use((_request, response, next) => {
    response.vary('Accept-Language');
    next();
  });
  routes.use(
    matches(book),
    categories(book),
    draws(core),
    virtualEvents(virtual),
    instantLeagues(virtual),
    races(core),
    raceExtras(core),
    instantGames(core, seats),
  );

  const controls = Router();
  controls.patch('/events/:id', (request, response) => {
    const known = events.change(Number(request.params.id), request.body as Record<string, unknown>);
    response.status(known ? 200 : 404).json({});
  });

  return { base: 'catalogue', routes, controls, reset: () => events.reset() };
}
