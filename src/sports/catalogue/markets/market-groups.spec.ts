import type { EventBetType } from '../../../core/wire/catalogue';
import { BetTypeGroup } from '../../../core/wire/enumerations';
import { filterGroups, groupMarkets, marketFilters } from './market-groups';

const market = (id: number, betTypeId: number, betTypeGroup: number) =>
  ({ id, betTypeId, betTypeGroup, name: `Market ${id}` }) as EventBetType;

it('markets of a type stand together under the first name, and under each chip that this one carries', () => {
  const { Result, Total } = BetTypeGroup;
  const markets = [market(1, 10001, Result), market(2, 10002, Total), market(3, 10001, Result)];
  markets.push(market(4, 10003, Result + Total));
  const groups = groupMarkets(markets);
  const ids = (filter: BetTypeGroup | 0) =>
    filterGroups(groups, filter).map(({ eventBetTypes }) => eventBetTypes.map(({ id }) => id));
  expect(marketFilters(markets)).toEqual([Result, Total]);
  expect(ids(0)).toEqual([[1, 3], [2], [4]]);
  expect(ids(Total)).toEqual([[2], [4]]);
  expect(groups[0]!.groupName).toBe('Market 1');
});
