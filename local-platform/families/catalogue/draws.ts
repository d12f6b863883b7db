import { Router } from 'express';
import type { EntryPointEvents } from '../../../src/core/wire/catalogue.ts';
import type { PlatformCore } from '../../core/family.ts';
import { DRAW_ENTRY_POINTS } from '../../world/draws.ts';
import { DAY } from '../../world/time.ts';
import { Query } from './queries.ts';

/** The next draws and the results of earlier ones. */
export function draws({ clock, events: { draws: book } }: PlatformCore): Router {
  const routes = Router();

  routes.get('/events/draw-games/top', (request, response) => {
    const { language } = new Query(request);
    const next = book.coming().map((draw) => book.record(draw, language));
    response.json(
      DRAW_ENTRY_POINTS.map(({ id }, index): EntryPointEvents<string> => {
        const events = next.filter(({ entryPointId }) => entryPointId === id);
        return { entryPointId: id, displayPriority: index + 1, eventsCount: events.length, events };
      }),
    );
  });

  routes.get('/events/draw-game-results', (request, response) => {
    const query = new Query(request);
    const now = clock.now();
    const to = Math.min(now, query.time('to') ?? now);
    const from = query.time('from') ?? to - DAY;
    const resultsSince = (start: number): unknown[] =>
      book
        .between(start, to)
        .map((draw) => book.record(draw, query.language))
        .filter(({ result }) => result)
        .reverse();
    const found = resultsSince(from);
    response.json(found.length || query.text('getPreviousDaysIfEmpty') !== 'true' ? found : resultsSince(from - DAY));
  });

  routes.get('/events/:id', (request, response, next) => {
    const draw = book.find(Number(request.params.id));
    if (draw) response.json(book.record(draw, new Query(request).language));
    else next();
  });
  return routes;
}
