import { DataProvider, DrawGameBetType } from './enumerations.ts';

it('gives the name of a number, and lists each member once', () => {
  expect([DrawGameBetType.Loto4, DrawGameBetType[40037], DataProvider[7], DataProvider[2]]).toEqual([
    40037,
    'Loto4',
    'BriskoHub',
    undefined,
  ]);
  expect(Object.values(DrawGameBetType)).toEqual([40035, 40036, 40037, 40038, 40039]);
});
