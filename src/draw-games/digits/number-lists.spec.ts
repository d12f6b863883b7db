import { loto4Numbers, mariagePairs, TWIN_NUMBERS } from './number-lists';

it('lists are made of each number with each other one', () => {
  expect(TWIN_NUMBERS).toEqual(['00', '11', '22', '33', '44', '55', '66', '77', '88', '99']);
  expect(loto4Numbers(['12', '34', '56'])).toEqual(['1234', '1256', '3412', '3456', '5612', '5634']);
  expect(loto4Numbers(['12', '12', '34'])).toEqual(['1212', '1234', '3412']);
  expect(mariagePairs(['12', '34', '12']).map(String)).toEqual(['12,12', '12,34', '34,34']);
});
