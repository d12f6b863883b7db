import type { OddsBoost } from '../wire/catalogue';
import type { OddsChanged } from '../wire/push';
import { withBoostChange, withMatchChange } from './follow-boosts';

const detail = (market: number) => ({
  event: { id: market * 100 },
  eventBetType: { id: market, active: true, bettingAllowed: true },
  eventBetTypeItem: { id: market * 10, odds: 2, active: true, bettingAllowed: true },
});
const boost = (...details: ReturnType<typeof detail>[]) =>
  ({ id: 1, fixedOdds: 5, initialFixedOdds: 4, multiplier: 1.25, active: true, details }) as unknown as OddsBoost;
const boosts = [boost(detail(1), detail(2)), boost(detail(3))];

it('new odds and a closed market change a copy of the boost that has them, and nothing else', () => {
  const before = structuredClone(boosts);
  const message = { eventBetTypeId: 2, bettingAllowed: false, items: [{ eventBetTypeItemId: 20, odds: 3 }] };
  const changed = withBoostChange(boosts, message as OddsChanged);
  expect(changed[0]).toMatchObject({ initialFixedOdds: 6, fixedOdds: 7.5, active: false });
  expect(changed[1]).toBe(boosts[1]);
  expect(boosts).toEqual(before);
  expect(withBoostChange(boosts, { ...message, eventBetTypeId: 9 } as OddsChanged)).toBe(boosts);
});

it('betting that stops on a match closes the boosts with it, until it goes on', () => {
  const stopped = withMatchChange(boosts, { eventId: 200, changes: { betStop: true } });
  expect(stopped.map(({ active }) => active)).toEqual([false, true]);
  const open = withMatchChange(stopped, { eventId: 200, changes: { betStop: false } });
  expect(open.map(({ active }) => active)).toEqual([true, true]);
  expect(withMatchChange(boosts, { eventId: 200, changes: { homeTeamScore: '1' } })).toBe(boosts);
});
