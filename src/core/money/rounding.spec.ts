import { fixFloatPrecision, floorAmount, floorToDecimals, roundHalfEven } from './rounding';

describe('rounding', () => {
  it.each([
    [2.5, 0, 2],
    [3.5, 0, 4],
    [-2.5, 0, -2],
    [-3.5, 0, -4],
    [0.125, 2, 0.12],
    [0.135, 2, 0.14],
    [1.005, 2, 1],
    [1.015, 2, 1.02],
    [2.675, 2, 2.68],
    [2.4, 0, 2],
    [1250, -2, 1200],
  ])('rounds %d half to even at %d decimals: %d', (value, decimals, expected) => {
    expect(roundHalfEven(value, decimals)).toBe(expected);
  });

  it.each([
    [2.679, 2.67],
    [-1.001, -1.01],
    [1.13, 1.12], // binary noise: products go through fixFloatPrecision first
  ])('rounds %d down to %d', (value, expected) => {
    expect(floorToDecimals(value, 2)).toBe(expected);
  });

  it.each([
    [112.99999999999999, 113],
    [0.30000000000000004, 0.3],
    [1234.56789012345, 1234.5678901],
    [-12.345678901234, -12.3456789],
    [0.000123456789, 0.00012345679],
  ])('cuts the noise of %d', (value, expected) => {
    expect(fixFloatPrecision(value)).toBe(expected);
  });

  it.each([
    [1 * 2.3, 2, 2.3],
    [3 * 1.2, 2, 3.6],
    [3 * 1.34, 2, 4.02],
    [0.7 * 2.3, 2, 1.61],
    [4.019999, 2, 4.01],
    [1_000_000_000 * 1.1, 2, 1_100_000_000],
    [7.99, 0, 7],
    [0, 2, 0],
  ])('rounds %d of money down at %d decimals: %d', (value, decimals, expected) => {
    expect(floorAmount(value, decimals)).toBe(expected);
  });
});
