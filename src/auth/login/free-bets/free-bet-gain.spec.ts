import { freeBetGain } from './free-bet-gain';

describe('the gain of free bets', () => {
  const gain = (freeBalance: number, known: Parameters<typeof freeBetGain>[1]) =>
    freeBetGain({ id: 1, freeBalance }, known, 2);

  it.each([
    ['first login on the device', 10, {}, { freeBetsWon: 0, actualFreeBalance: 10, acknowledged: 10 }],
    [
      'another customer',
      10,
      { customerId: 2, freeBalance: 1 },
      { freeBetsWon: 0, actualFreeBalance: 10, acknowledged: 10 },
    ],
    ['nothing remembered', 10, { customerId: 1 }, { freeBetsWon: 0, actualFreeBalance: 10, acknowledged: 10 }],
    [
      'a gain',
      0.3,
      { customerId: 1, freeBalance: 0.1 },
      { freeBetsWon: 0.2, actualFreeBalance: 0.1, acknowledged: 0.1 },
    ],
    [
      'no change',
      12.5,
      { customerId: 1, freeBalance: 12.5 },
      { freeBetsWon: 0, actualFreeBalance: 12.5, acknowledged: 12.5 },
    ],
    ['spent', 10, { customerId: 1, freeBalance: 15 }, { freeBetsWon: 0, actualFreeBalance: 10, acknowledged: 10 }],
  ])('%s', (_name, freeBalance, known, expected) => {
    expect(gain(freeBalance, known)).toEqual(expected);
  });
});
