import { Router } from 'express';
import type { HorseRaceEvent, RaceWithDividends } from '../../../src/core/wire/catalogue.ts';
import { ApiFailure } from '../../core/api-failure.ts';
import type { PlatformCore } from '../../core/family.ts';
import { dayOfRace, GREAT_FIVE, racesOf, resultsOf, runnerRecord } from '../../world/races.ts';
import { DAY } from '../../world/time.ts';
import { Query } from './queries.ts';
import { inMoneyOf } from './whole-stakes.ts';

/** The horse races of a day, and how they ended. */
export function races({ clock, operator }: PlatformCore): Router {
  const routes = Router();
  const dayOf = (query: Query): number => Math.floor((query.time('date') ?? clock.now()) / DAY);
  const racesFor = (query: Query): HorseRaceEvent<string>[] =>
    racesOf(dayOf(query), clock.now(), query.language).map((race) => inMoneyOf(operator, race));

  routes.get('/events/horse-racing/races-of-the-day', (request, response) => {
    response.json(racesFor(new Query(request)));
  });
  routes.get('/events/horse-racing/next-quinte', (request, response) => {
    const next = racesFor(new Query(request)).find(({ eventBetTypes }) =>
      eventBetTypes.some(({ betTypeId, bettingAllowed }) => betTypeId === GREAT_FIVE && bettingAllowed),
    );
    if (next) response.json(next);
    else response.status(204).end();
  });
  routes.get('/events/horse-racing/runner/:id', (request, response) => {
    const runner = runnerRecord(Number(request.params.id));
    if (!runner) throw new ApiFailure(404, 0);
    response.json(runner);
  });
  routes.get('/events/horse-racing/r:meeting/c:race', (request, response) => {
    const { meeting, race } = request.params;
    const found = racesFor(new Query(request)).find(
      ({ number, meeting: own }) => number === Number(race) && own.number === Number(meeting),
    );
    if (found) response.json(found);
    else response.status(204).end();
  });

  routes.get('/events/all-horseraces-results', (request, response) => {
    const query = new Query(request);
    response.json(resultsOf(dayOf(query), clock.now(), query.language));
  });
  routes.get('/events/horserace-results-details', (request, response) => {
    const query = new Query(request);
    const id = query.number('raceId') ?? 0;
    const race = racesOf(dayOfRace(id), clock.now(), query.language).find((one) => one.id === id);
    if (race?.horseRaceState !== 'DefinitiveArrived') throw new ApiFailure(404, 0);
    const { meeting, number, name, expectedStart, runners } = race;
    const answer: RaceWithDividends = {
      meetingNumber: meeting.number,
      meetingName: meeting.name,
      raceNumber: number,
      raceName: name,
      expectedStart,
      runnersCount: runners.length,
      nonRunners: [],
      arrival: runners.map((runner) => ({ item1: runner.arrivalPosition!, item2: runner.number })),
      dividends: {},
    };
    answer.arrival!.sort((one, other) => one.item1 - other.item1);
    response.json(answer);
  });
  return routes;
}
