import { Router } from 'express';
import { BetState } from '../../../src/core/wire/enumerations.ts';
import type { PlatformCore } from '../../core/family.ts';
import { Query } from '../catalogue/queries.ts';
import { periodOf } from './month.ts';

const USUAL_PAGE = 5;
/** What the three filters of a history show; any other state shows itself. */
const MEANT: Partial<Record<string, readonly BetState[]>> = {
  Won: [BetState.Won, BetState.WonPaid, BetState.PartialWon],
  Lost: [BetState.Lost, BetState.PartialLost],
};

export function betHistory({ clock, operator, customers }: PlatformCore): Router {
  const routes = Router();
  routes.get('/history', (request, response) => {
    const query = new Query(request);
    const { configuration } = operator;
    const { from, to } = periodOf(query.time('endDate'), clock.now(), configuration.timeZone);
    const wanted = query.text('betState');
    const states = wanted && (MEANT[wanted] ?? [wanted]);
    const skip = query.number('skip') ?? 0;
    const found = customers
      .from(request)
      .bets.filter(
        ({ placedAt, end }) =>
          placedAt >= from && placedAt <= to && (!states || states.includes(end?.state ?? BetState.Pending)),
      )
      .sort((one, other) => other.placedAt - one.placedAt || other.id - one.id)
      .slice(skip, skip + (query.number('take') ?? USUAL_PAGE));
    const reader = { operator: configuration, language: query.language };
    response.json(found.map((bet) => bet.record(reader)));
  });
  return routes;
}
