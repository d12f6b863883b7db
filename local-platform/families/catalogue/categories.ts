import { Router } from 'express';
import type { CategoryBetType, EntryPoint, EventCategory } from '../../../src/core/wire/catalogue.ts';
import { ApiFailure } from '../../core/api-failure.ts';
import type { MatchBook } from '../../world/match-book.ts';
import { BET_TYPES, findBetType } from '../../world/odds/bet-types.ts';
import { type League, LEAGUES, type Region, type Sport, SPORTS } from '../../world/sports.ts';
import { fill, inLanguage, type Language } from '../../world/text.ts';
import { OTHER_ENTRY_POINTS } from './entry-points.ts';
import { iconOf } from './icons.ts';
import { Query } from './queries.ts';
import { streamOf } from './streams.ts';

const SPORTS_ROOT = 3;
const USUAL_BET_TYPES = 4;
/** The best leagues of soccer stand in every menu. */
const FAVOURITES = 9;

/** The tree of sports, regions and leagues, and what can be bet on in them. */
export function categories(book: MatchBook): Router {
  const routes = Router();

  routes.get('/eventcategories/entrypoints', (request, response) => {
    const { language } = new Query(request);
    const counts = new Map<number, number>();
    for (const { fixture } of [...book.live(), ...book.coming()]) {
      const { id } = fixture.league.sport;
      counts.set(id, (counts.get(id) ?? 0) + 1);
    }
    const own = SPORTS.map((sport) => ({ ...sport, parent: SPORTS_ROOT, eventsCount: counts.get(sport.id) ?? 0 }));
    response.json(
      [...own, ...OTHER_ENTRY_POINTS].map(({ id, name, parent, eventsCount }, index): EntryPoint => ({
        id,
        name: inLanguage(name, language),
        eventsCount,
        priority: index + 1,
        parentEventCategoryId: parent,
        iconUrl: `${request.baseUrl}/icons/${id}.svg`,
      })),
    );
  });

  routes.get('/icons/:id.svg', (request, response) => {
    const icon = iconOf(Number(request.params.id));
    if (!icon) throw new ApiFailure(404, 0);
    response.type('svg').set('Cache-Control', 'public, max-age=86400').send(icon);
  });

  routes.get('/eventcategories/sports/favorites', (request, response) => {
    const { language } = new Query(request);
    const best = LEAGUES.filter(({ sport }) => sport === SPORTS[0]).sort((one, other) => one.rank - other.rank);
    response.json(best.slice(0, FAVOURITES).map((league) => leagueRecord(league, language)));
  });

  routes.get('/eventcategories/:id', (request, response) => {
    const sport = SPORTS.find(({ id }) => id === Number(request.params.id));
    const { language } = new Query(request);
    response.json(sport ? sport.regions.map((region) => regionRecord(region, sport, language)) : []);
  });

  routes.get('/eventcategories/:id/details', (request, response) => {
    const id = Number(request.params.id);
    const record = findCategory(id, new Query(request).language);
    if (!record) throw new ApiFailure(404, 0);
    response.json(record);
  });

  routes.get('/eventcategories/:id/bettypes', (request, response) => {
    const query = new Query(request);
    const main = BET_TYPES.sports[request.params.id]?.main ?? [];
    const isLive = query.text('preEventOrLive') === 'Live';
    response.json(
      main.slice(0, query.number('take') ?? USUAL_BET_TYPES).map((id): CategoryBetType => {
        const betType = findBetType(id)!;
        return { id: isLive ? (betType.live ?? id) : id, name: fill(betType.name, {}, query.language) };
      }),
    );
  });

  routes.get('/bet-types/explanations/:id', (request, response) => {
    const betType = findBetType(Number(request.params.id));
    if (!betType) throw new ApiFailure(404, 0);
    response.json({ html: `<p>${betType.explanation[new Query(request).language]}</p>` });
  });

  return routes;
}

function findCategory(id: number, language: Language): EventCategory | undefined {
  const sport = SPORTS.find((one) => one.id === id);
  if (sport) return sportRecord(sport, language);
  const owner = SPORTS.find(({ regions }) => regions.some((region) => region.id === id));
  if (owner)
    return regionRecord(
      owner.regions.find((region) => region.id === id)!,
      owner,
      language,
    );
  const league = LEAGUES.find((one) => one.id === id);
  if (league) return leagueRecord(league, language);
  const other = OTHER_ENTRY_POINTS.find((one) => one.id === id);
  if (!other) return undefined;
  const streamConfiguration = streamOf(id);
  return {
    ...record(other, 1, '', language),
    parentEventCategoryId: other.parent,
    ...(streamConfiguration ? { streamConfiguration } : {}),
  };
}

function sportRecord(sport: Sport, language: Language): EventCategory {
  return {
    ...record(sport, SPORTS.indexOf(sport) + 1, '', language),
    parentEventCategoryId: SPORTS_ROOT,
    subCategories: sport.regions.map((region) => regionRecord(region, sport, language)),
    betTypesNumberToDisplay: BET_TYPES.sports[sport.id]!.main.length,
  };
}

function regionRecord(region: Region, sport: Sport, language: Language): EventCategory {
  return {
    ...record(region, Math.min(...region.leagues.map(({ rank }) => rank)), region.flag, language),
    parentEventCategoryId: sport.id,
    path: `/${sport.id}`,
    subCategories: region.leagues.map((league) => leagueRecord(league, language)),
  };
}

function leagueRecord(league: League, language: Language): EventCategory {
  const { region, sport, rank } = league;
  return {
    ...record(league, rank, region.flag, language),
    parentEventCategoryId: region.id,
    path: `/${sport.id}/${region.id}`,
  };
}

function record(
  { id, name }: Pick<League, 'id' | 'name'>,
  priority: number,
  iconUrl: string,
  language: Language,
): EventCategory {
  return {
    id,
    name: inLanguage(name, language),
    priority,
    iconUrl,
    parentEventCategoryId: 0,
    path: '',
    subCategories: [],
  };
}
