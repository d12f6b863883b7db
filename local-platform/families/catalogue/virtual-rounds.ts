import { Router } from 'express';
import type { EntryPointEvents } from '../../../src/core/wire/catalogue.ts';
import { findRound, nextRounds, roundRecord } from '../../world/virtual.ts';
import { OTHER_ENTRY_POINTS } from './entry-points.ts';
import { Query } from './queries.ts';

const SHOWN = 3;

/** The next matches and races of the virtual products. */
export function virtualRounds(clock: { now(): number }): Router {
  const routes = Router();

  routes.get('/events/virtual/top', (request, response) => {
    const { language } = new Query(request);
    const now = clock.now();
    const groups = OTHER_ENTRY_POINTS.map(({ id }, index): EntryPointEvents<string> => {
      const events = nextRounds(id, now, SHOWN).map((round) => roundRecord(round, now, language));
      return { entryPointId: id, displayPriority: index + 1, eventsCount: events.length, events };
    });
    response.json(groups.filter(({ events }) => events.length));
  });

  routes.get('/events', (request, response) => {
    const query = new Query(request);
    const now = clock.now();
    const end = (query.number('offset') ?? 0) + (query.number('length') ?? 20);
    const rounds = query.numbers('eventCategoryIds').flatMap((id) => nextRounds(id, now, end));
    response.json(query.page(rounds).map((round) => roundRecord(round, now, query.language)));
  });

  routes.get('/events/:id', (request, response, next) => {
    const round = findRound(Number(request.params.id));
    if (round) response.json(roundRecord(round, clock.now(), new Query(request).language));
    else next();
  });
  return routes;
}
