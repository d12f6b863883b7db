import { gameSlide, slidePictures } from './slides';

it('gives each match of a sport another picture, as far as they go, and always the same', () => {
  const matches = [21, 27, 33, 39, 45, 51, 57].map((id) => ({ id, entryPointId: 101 }));
  const pictures = slidePictures(matches);
  expect(new Set(pictures.slice(0, 6)).size).toBe(6);
  expect(pictures[6]).toBe('assets/sports/101/1.png');
  expect(slidePictures(matches)).toEqual(pictures);
});

it.each([
  ['InsaGames', 'Sky', '/instant-games/ig/ref', 'https://studio/ref/thumbnail.png'],
  ['EveryMatrix', 'Sky', '/instant-games/em/ref', null],
  ['Internal', 'SpinAndWin', '/instant-games/ref', 'assets/instant-games/spin-and-win/menu_tile.png'],
])('a game of %s called %s opens %s', (provider, name, link, picture) => {
  expect(gameSlide({ provider, name, url: 'ref', players: 1 }, '//studio/')).toEqual({ link, picture });
});
