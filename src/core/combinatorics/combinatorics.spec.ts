import { getCombinations } from './combinatorics';

describe('getCombinations', () => {
  it.each<[string, number, boolean, string]>([
    ['abcd', 2, false, 'ab ac ad bc bd cd'],
    ['abc', 3, false, 'abc'],
    ['abc', 2, true, 'ab ba ac ca bc cb'],
    ['abc', 0, false, ''],
    ['abc', 4, false, ''],
  ])('chooses from "%s" %d, in all orders: %s', (letters, k, allOrders, choices) => {
    const chosen = getCombinations([...letters], k, allOrders);
    expect(chosen.map((choice) => choice.join('')).join(' ')).toBe(choices);
  });
});
