import { Router } from 'express';
import type { EntryPointEvents } from '../../../src/core/wire/catalogue.ts';
import type { PlatformCore } from '../../core/family.ts';
import { DRAW_ENTRY_POINTS, drawRecord, drawsBetween, findDraw } from '../../world/draws.ts';
import { DAY } from '../../world/time.ts';
import { Query } from './queries.ts';
import { inMoneyOf } from './whole-stakes.ts';

const SHOWN = 8;

/** The next draws and the results of earlier ones. */
export function draws({ clock, operator }: PlatformCore): Router {
  const routes = Router();
  const recordOf: typeof drawRecord = (...asked) => inMoneyOf(operator, drawRecord(...asked));

  routes.get('/events/draw-games/top', (request, response) => {
    const { language } = new Query(request);
    const now = clock.now();
    const next = drawsBetween(now + 1, now + DAY).map((draw) => recordOf(draw, now, language));
    response.json(
      DRAW_ENTRY_POINTS.map(({ id }, index): EntryPointEvents<string> => {
        const events = next.filter(({ entryPointId }) => entryPointId === id);
        return {
          entryPointId: id,
          displayPriority: index + 1,
          eventsCount: events.length,
          events: events.slice(0, SHOWN),
        };
      }),
    );
  });

  routes.get('/events/draw-game-results', (request, response) => {
    const query = new Query(request);
    const now = clock.now();
    const to = Math.min(now, query.time('to') ?? now);
    const from = query.time('from') ?? to - DAY;
    const resultsSince = (start: number): unknown[] =>
      drawsBetween(start, to)
        .map((draw) => recordOf(draw, now, query.language))
        .filter(({ result }) => result)
        .reverse();
    const found = resultsSince(from);
    response.json(found.length || query.text('getPreviousDaysIfEmpty') !== 'true' ? found : resultsSince(from - DAY));
  });

  routes.get('/events/:id', (request, response, next) => {
    const draw = findDraw(Number(request.params.id));
    if (draw) response.json(recordOf(draw, clock.now(), new Query(request).language));
    else next();
  });
  return routes;
}
