import { Router } from 'express';
import type { VirtualEvent } from '../../../src/core/wire/catalogue.ts';
import { FetchEventBetTypesMode } from '../../../src/core/wire/enumerations.ts';
import { ApiFailure } from '../../core/api-failure.ts';
import type { VirtualBook } from '../../world/virtual-book.ts';
import { GAMES } from '../../world/virtual/games.ts';
import type { Designation } from '../../world/virtual/market.ts';
import { Query } from './queries.ts';

const SHOWN = 3;

/** What starts next in the virtual games, and what a choice of runners pays. */
export function virtualEvents(book: VirtualBook): Router {
  const routes = Router();

  /** The game that starts next comes first. */
  routes.get('/events/virtual/top', (request, response) => {
    const { language } = new Query(request);
    const groups = GAMES.map(({ id }) => ({ entryPointId: id, fixtures: book.next(id, SHOWN) }));
    groups.sort((one, other) => one.fixtures[0]!.at - other.fixtures[0]!.at);
    response.json(
      groups.map(({ entryPointId, fixtures }, index) => {
        const events = fixtures.map((fixture) => book.record(fixture, language, 1));
        return { entryPointId, displayPriority: index + 1, eventsCount: events.length, events };
      }),
    );
  });

  routes.get('/events', (request, response) => {
    const query = new Query(request);
    const end = (query.number('offset') ?? 0) + (query.number('length') ?? 20);
    const fixtures = query.numbers('eventCategoryIds').flatMap((id) => book.next(id, end));
    const most = query.number('fetchEventBetTypesMode') === FetchEventBetTypesMode.All ? Infinity : 1;
    response.json(
      query.page(fixtures).map((fixture): VirtualEvent<string> => book.record(fixture, query.language, most)),
    );
  });

  routes.get('/events/odds/race/:eventId/:eventBetTypeId/:combination', (request, response) => {
    const { eventId, eventBetTypeId, combination } = request.params;
    response.json(oddsOf(designationOf(eventId, eventBetTypeId), combination));
  });
  routes.post('/events/odds/race/:eventId/:eventBetTypeId/combinations', (request, response) => {
    const { inOrder } = designationOf(request.params.eventId, request.params.eventBetTypeId);
    const asked = Array.isArray(request.body) ? (request.body as unknown[]).map(String) : [];
    response.json(asked.map((combination) => ({ combination, fixedOdds: oddsOf(inOrder, combination) })));
  });

  function designationOf(eventId: string, eventBetTypeId: string): Designation {
    const fixture = book.find(Number(eventId));
    const place = fixture
      ? book.record(fixture, 'en').eventBetTypes.findIndex(({ id }) => id === Number(eventBetTypeId))
      : -1;
    const designation = fixture && book.course(fixture).markets[place]?.designation;
    if (!designation) throw new ApiFailure(404, 0);
    return designation;
  }

  routes.get('/events/:id', (request, response, next) => {
    const fixture = book.find(Number(request.params.id));
    if (fixture) response.json(book.record(fixture, new Query(request).language));
    else next();
  });
  return routes;
}

/** "4-1" names runners in the order of the choice. */
function oddsOf(designation: Pick<Designation, 'odds'> | undefined, combination: string): number {
  const odds = designation?.odds(combination.split('-').map(Number));
  if (!odds) throw new ApiFailure(400, 0);
  return odds;
}
