import type { DrawGameRule, EventBetType } from '../../core/wire/catalogue';
import {
  betTypeOf,
  type DrawGameGrid,
  type GridDraw,
  isComplete,
  lineOf,
  priceOf,
  withNumber,
  withQuickPick,
} from './grids';

const EMPTY: DrawGameGrid = { id: 1, base: [], extra: [] };

/** Five of ninety, or what the rule says. Each detail is a way to play: how many numbers, and its bet type. */
function drawOf(rule: Partial<DrawGameRule> = {}, details: [number, number][] = [[5, 1]]): GridDraw {
  const betTypes = details.map(([, betTypeId]) => ({ betTypeId, name: `Bet ${betTypeId}`, baseAmount: 100 }));
  return {
    eventBetTypes: betTypes as EventBetType[],
    drawGameRule: {
      type: 'lotto',
      maxBaseNumber: 90,
      minBaseSelection: 5,
      maxBaseSelection: 7,
      drawnBaseNumberCount: 5,
      extraNumberEnabled: false,
      maxExtraNumber: 0,
      minExtraSelection: 0,
      maxExtraSelection: 0,
      drawnExtraNumberCount: 0,
      drawGameDetails: details.map(([selectionCount, betTypeId]) => ({ selectionCount, betTypeId, maxBaseNumber: 90 })),
      ...rule,
    },
  } as GridDraw;
}

const withExtra = { extraNumberEnabled: true, maxExtraNumber: 10, minExtraSelection: 1, maxExtraSelection: 3 };

it.each([
  [[1, 2, 3, 4], [], {}, 0, false],
  [[1, 2, 3, 4, 5], [], {}, 100, true],
  [[1, 2, 3, 4, 5, 6], [], {}, 600, true],
  [[1, 2, 3, 4, 5, 6, 7], [], {}, 2100, true],
  [[1, 2, 3, 4, 5], [], withExtra, 100, false],
  [[1, 2, 3, 4, 5, 6], [8, 9], withExtra, 1200, true],
])('%j and %j cost what all their combinations cost', (base, extra, rule, price, complete) => {
  const grid = { id: 1, base, extra };
  expect([priceOf(grid, drawOf(rule)), isComplete(grid, drawOf(rule))]).toEqual([price, complete]);
});

it('a board is kept in order, gives numbers back, and takes no more than the rule says', () => {
  const draw = drawOf({ maxBaseSelection: 3 });
  const press = (...numbers: number[]) =>
    numbers.reduce((grid, number) => withNumber(grid, number, 'base', draw), EMPTY).base;
  expect(press(30, 4, 18)).toEqual([4, 18, 30]);
  expect(press(30, 4, 18, 7)).toEqual([4, 18, 30]);
  expect(press(30, 4, 18, 4, 7)).toEqual([7, 18, 30]);
});

it.each([
  [{}, undefined, 5],
  [{}, 7, 7],
  [{ drawnBaseNumberCount: 20, minBaseSelection: 1, maxBaseSelection: 10 }, undefined, 10],
  [{ drawnBaseNumberCount: 20, minBaseSelection: 1, maxBaseSelection: 10 }, 2, 2],
  [{ drawnBaseNumberCount: 1, minBaseSelection: 1 }, undefined, 3],
])('a quick pick gives as many numbers as a grid may hold: %j, wanted %s', (rule, wanted, count) => {
  const { base } = withQuickPick(EMPTY, drawOf(rule), wanted);
  expect(base).toHaveLength(count);
  expect(new Set(base).size).toBe(count);
  expect(base).toEqual(base.filter((one) => one >= 1 && one <= 90).sort((one, other) => one - other));
});

describe('a draw with several bets', () => {
  const draw = drawOf({ minBaseSelection: 3 }, [
    [3, 30],
    [5, 50],
    [5, 51],
  ]);
  const five = { id: 1, base: [1, 2, 3, 4, 5], extra: [] };

  it('keeps the chosen one while so many numbers can be played so', () => {
    const chosen = { ...five, betTypeId: 51 };
    expect(betTypeOf(five, draw)?.betTypeId).toBe(50);
    expect(betTypeOf(withNumber(chosen, 2, 'extra', draw), draw)?.betTypeId).toBe(51);
    const again = withNumber(withNumber(chosen, 5, 'base', draw), 5, 'base', draw);
    expect(betTypeOf(again, draw)?.betTypeId).toBe(50);
  });

  it('lets no grid go for which it has no bet', () => {
    const four = { id: 1, base: [1, 2, 3, 4], extra: [] };
    expect([lineOf(four, draw), isComplete(four, draw)]).toEqual([undefined, false]);
  });
});
