import type { EventBetType } from '../../core/wire/catalogue';
import { lootOdds } from './lucky-loot';
import { offeredChoices } from './offered-choices';

it.each([
  ['the most of its table', 30035, { payTable: { 3: 2, 4: 5, 6: 40 } }, { maxOdds: 40 }],
  ['the most with ten balls or more', 30035, { payTable: { 9: 2, 10: 50 } }, { maxOdds: 50 }],
  ['the bonus table first', 30035, { payTable: { 3: 2 }, bonusPayTable: { 3: 4 } }, { maxOdds: 4 }],
  ['one price for four of six', 30042, { payTable: { 4: 3.5, 5: 12 }, betTypeContext: '{"count":4}' }, { odds: 3.5 }],
  ['no price without a count', 30042, { payTable: { 4: 3.5 }, betTypeContext: 'broken' }, { odds: undefined }],
  ['nothing without a table', 30032, {}, { maxOdds: undefined }],
])('a pick of balls pays %s', (_, betTypeId, fields, odds) => {
  expect(lootOdds({ betTypeId, ...fields } as unknown as EventBetType)).toEqual(odds);
});

it('a number of the wheel is the selection that bears it, whatever its kind is called', () => {
  const items = [7, 8].map((number) => ({ betTypeItemId: 3154 + number, shortName: String(number) }));
  const offered = offeredChoices({ betTypeId: 30043, eventBetTypeItems: items } as EventBetType);
  expect(offered.map(({ place, numbers, item }) => [place, numbers, item.shortName])).toEqual([
    [7, [7], '7'],
    [8, [8], '8'],
  ]);
});
