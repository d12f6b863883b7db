import { openGuide } from './guide-tabs';

describe('the guide to bets', () => {
  it.each([
    ['the pool of the last bet type', [2, 1, 1002, 1001], NaN, 2, [1001, 1002]],
    ['the common pool, where there is no other', [3, 1], NaN, 1, [1, 3]],
    ['the tab of its address', [1, 1001], 1, 1, [1]],
    ['a text of its address', [1, 1001], 4, 4, []],
    ['another pool than a missing one', [1], 2, 1, [1]],
    ['a text without bet types', [], 3, 3, []],
    ['nothing without bet types', [], NaN, undefined, []],
  ])('opens with %s', (_name, ids, named, tab, betTypes) => {
    const guide = openGuide(
      ids.map((id) => ({ id, iconUrl: '' })),
      named,
    );
    expect([guide.tab, guide.betTypes.map(({ id }) => id)]).toEqual([tab, betTypes]);
  });
});
