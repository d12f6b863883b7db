import { Router } from 'express';
import type { InstantGame, InstantGameCategory } from '../../../src/core/wire/catalogue.ts';
import { BetCategoryType } from '../../../src/core/wire/enumerations.ts';
import { ApiFailure } from '../../core/api-failure.ts';
import type { PlatformCore } from '../../core/family.ts';
import { inLanguage, type Text } from '../../world/text.ts';
import { Query } from './queries.ts';

const CATEGORIES: readonly { id: number; name: Text; icon: number }[] = [
  { id: 1, name: { en: 'Wheels', fr: 'Roues' }, icon: 8025 },
  { id: 2, name: { en: 'Quick games', fr: 'Jeux rapides' }, icon: 9003 },
];
const TOKENS = [1, 5, 10, 20, 50, 100];

/** The pockets in the order of the wheel. The games check these tables and start with no others. */
const POCKETS = [1, 8, 9, 2, 7, 6, 11, 4, 0, 5, 12, 3, 10].map((number) => {
  if (!number) return { number, color: 'Green', type: 'None' };
  return number % 2 ? { number, color: 'Red', type: 'Odd' } : { number, color: 'Black', type: 'Even' };
});
const SLOTS = [
  40, 0, 2, 4, 2, 5, 4, 2, 5, 2, 10, 2, 0, 5, 4, 2, 20, 2, 4, 2, 10, 2, 4, 2, 5, 0, 4, 2, 5, 2, 4, 10, 5, 2, 20, 2, 0,
  2, 4, 2, 5, 2, 4, 2, 10, 2, 4, 2, 5,
];
const STAKES = { baseAmount: 1, stakes: [1, 2, 5, 10, 20] };

const GAMES: readonly InstantGame[] = [
  game(1, 'SpinAndWin', 'spin-and-win', 1, { tokens: TOKENS, maxAmount: 500, spinAndWinConfiguration: SLOTS }),
  game(2, 'Roulette', 'roulette', 1, { tokens: TOKENS, maxAmount: 500, rouletteConfiguration: POCKETS }),
  game(3, 'Penalty', 'penalty', 2, STAKES),
  game(4, 'Rondivo', 'rondivo', 2, { ...STAKES, odds: [2, 3, 5, 10, 20, 50, 100] }),
];

function game(
  id: number,
  name: string,
  url: string,
  category: number,
  configuration: InstantGame['configuration'],
): InstantGame {
  const imageUrl = `/assets/instant-games/${url}/menu_tile.png`;
  return {
    id,
    name,
    url,
    provider: 'Internal',
    categoriesIds: [category],
    imageUrl,
    isNew: id === 4,
    isLive: false,
    navBar: true,
    configuration,
  };
}

/** The games that are played at once, without waiting for a match or a draw. */
export function instantGames({ operator }: PlatformCore): Router {
  const routes = Router();
  routes.get('/instantgames', (_request, response) => {
    response.json(GAMES);
  });
  routes.get('/instantgames/mostplayed', (_request, response) => {
    // The start page shows them to the customers of every operator.
    const sold = operator.configuration.betCategories.includes(BetCategoryType.InstantGame) ? GAMES : [];
    response.json(
      sold.map(({ url, provider, name, isNew, id }) => ({ url, provider, name, isNew, players: 240 - id * 37 })),
    );
  });
  routes.get('/instantgames/categories', (request, response) => {
    const { language } = new Query(request);
    response.json(
      CATEGORIES.map(({ id, name, icon }): InstantGameCategory => {
        const own = GAMES.filter(({ categoriesIds }) => categoriesIds.includes(id));
        return {
          id,
          name: inLanguage(name, language),
          hasNew: own.some(({ isNew }) => isNew),
          instantGamesNumber: own.length,
          iconUrl: `${request.baseUrl}/icons/${icon}.svg`,
        };
      }),
    );
  });
  routes.get('/instantgames/get/:provider/:reference', (request, response) => {
    const found = GAMES.find(({ url }) => url === request.params.reference);
    if (!found) throw new ApiFailure(404, 0);
    response.json(found);
  });
  return routes;
}
