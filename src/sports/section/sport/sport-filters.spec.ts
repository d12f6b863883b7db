import { convertToParamMap } from '@angular/router';
import { type SportFilters, readFilters, writeFilters } from './sport-filters';

const NONE: SportFilters = { betTypeId: null, timeFilter: 'All', oddsFilter: null, eventCategoriesIds: [] };

it.each<[Record<string, string>, number[], Partial<SportFilters>]>([
  [
    { betType: '10002', timeFilter: 'SevenDays', oddsFilter: '1.5' },
    [],
    { betTypeId: 10002, timeFilter: 'SevenDays', oddsFilter: 1.5 },
  ],
  [{ betType: 'x', timeFilter: '<b>', oddsFilter: 'Infinity', eventCategoriesIds: '-1,1e9,' }, [], {}],
  [{ timeFilter: 'toString', oddsFilter: '1' }, [], {}],
  [{}, [12, 34], { eventCategoriesIds: [34] }],
  [{ eventCategoriesIds: '7,8,7' }, [12], { eventCategoriesIds: [7, 8] }],
])('the address %o of a page of the categories %o means %o', (query, ofPage, filters) => {
  expect(readFilters(convertToParamMap(query), ofPage)).toEqual({ ...NONE, ...filters });
});

it('filters come back from the address as they went', () => {
  const filters: SportFilters = {
    betTypeId: 1,
    timeFilter: 'SevenHours',
    oddsFilter: 1.75,
    eventCategoriesIds: [5, 6],
  };
  const written = Object.entries(writeFilters(filters)).map(([key, value]): [string, string] => [key, String(value)]);
  expect(readFilters(convertToParamMap(Object.fromEntries(written)))).toEqual(filters);
});
