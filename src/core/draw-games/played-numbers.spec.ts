import { DrawGameBetType } from '../wire/enumerations';
import { playedNumbers } from './played-numbers';

const { Borlette, Loto3, Loto4, Loto5, Mariage } = DrawGameBetType;

it.each<[number, (number | string)[] | undefined, string | undefined, string, string?]>([
  [Borlette, [7], undefined, '07'],
  [Borlette, ['07'], undefined, '07'],
  [Borlette, [123], undefined, '123'],
  [Loto3, [45], undefined, '045'],
  [Loto4, ['123/2'], '123/2', '0123', '2'],
  [Loto5, ['12345'], undefined, '12345'],
  [Mariage, [5, 12], '512', '05x12 12'],
  [Mariage, [5, 12], '0512', '05x12 12'],
  [Mariage, [5, 12], '12345', '12x34 12'],
  [Mariage, [5, 12], undefined, '5 12'],
  [Loto3, undefined, undefined, ''],
  [1, [4, 11, 18], undefined, '4 11 18'],
])('bet type %s with %j and %j shows %s', (betTypeId, baseList, selectionDigest, balls, option) => {
  const numbers = playedNumbers({ betTypeId, baseList, selectionDigest });
  expect(numbers.balls.join(' ')).toBe(balls);
  expect(numbers.option).toBe(option);
});

it.each<unknown>([7, { 0: 7 }, 'x'])('a list that cannot be read (%j) leaves the rest of the bet', (list) => {
  const unreadable = list as number[];
  const { balls, extraBalls } = playedNumbers({ betTypeId: 1, baseList: unreadable, extraList: unreadable });
  expect([...balls, ...extraBalls]).toEqual([]);
});
