import { filterGames, tileOf } from './game-tiles';

const game = (name: string, provider: string, url: string, categoriesIds = [1]) => ({
  ...{ id: 1, name, provider, url, categoriesIds, imageUrl: null },
  ...{ isNew: false, isLive: false, navBar: true, configuration: null },
});

it.each([
  ['Roulette', 'Internal', 'roulette', '/instant-games/roulette', '/assets/instant-games/roulette/menu_tile.png'],
  ['Lucky', 'InsaGames', 'lucky', '/instant-games/ig/lucky', 'https://studio/lucky/thumbnail.png'],
  ['Lucky', 'insagames', 'lucky', '/instant-games/lucky', null],
  ['Orchard', 'EveryMatrix', 'orchard', '/instant-games/em/orchard', null],
])('%s of %s is played at its own address', (name, provider, url, address, picture) => {
  const tile = tileOf(game(name, provider, url), name, 'https://studio/');
  expect([tile.computedUrl, tile.imageUrl]).toEqual([address, picture]);
});

it.each([
  [0, 'ROU', ['Roulette']],
  [0, ' Roulette', []],
  [0, 'spin and', ['SpinAndWin']],
  [0, 'spinand', ['SpinAndWin']],
  [2, '', ['Penalty']],
  [2, 'rou', []],
  [0, '', ['Roulette', 'SpinAndWin', 'Penalty']],
])('category %s and the text "%s" leave %s', (category, text, names) => {
  const games = [
    { ...game('Roulette', 'Internal', 'roulette'), title: 'Roulette' },
    { ...game('SpinAndWin', 'Internal', 'spin-and-win'), title: 'Spin and Win' },
    { ...game('Penalty', 'Internal', 'penalty', [2]), title: 'Penalty' },
  ];
  expect(filterGames(games, { category, text }).map(({ name }) => name)).toEqual(names);
});
