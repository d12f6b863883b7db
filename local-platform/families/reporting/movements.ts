import { Router } from 'express';
import type { PlatformCore } from '../../core/family.ts';
import { Query } from '../catalogue/queries.ts';
import { periodOf } from './month.ts';

const USUAL_PAGE = 10;

/** Every movement of a customer's money, and every round of an instant game, newest first. */
export function movements({ clock, operator, customers }: PlatformCore): Router {
  const routes = Router();
  const pageOf = <Entry>(list: readonly Entry[], query: Query): Entry[] => {
    const skip = query.number('skip') ?? 0;
    return list.slice(skip, skip + (query.number('take') ?? USUAL_PAGE));
  };

  routes.get('/operations', (request, response) => {
    const query = new Query(request);
    const type = query.text('type');
    const found = customers.from(request).bookings.filter((booking) => !type || booking.type === type);
    // Of two at one moment the later entry comes first.
    found.reverse().sort((one, other) => Date.parse(other.dateTime) - Date.parse(one.dateTime));
    response.json(pageOf(found, query));
  });

  routes.get('/instant-games-history', (request, response) => {
    const query = new Query(request);
    const state = query.text('state');
    const { from, to } = periodOf(query.time('date'), clock.now(), operator.configuration.timeZone);
    const found = customers.from(request).games.filter((game) => {
      const playedAt = Date.parse(game.date);
      return playedAt >= from && playedAt <= to && (!state || game.state === state);
    });
    found.sort((one, other) => Date.parse(other.date) - Date.parse(one.date) || other.id - one.id);
    response.json(pageOf(found, query));
  });
  return routes;
}
