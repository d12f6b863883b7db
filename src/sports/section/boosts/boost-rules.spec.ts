import type { ManualOddsBoost, OddsBoost } from '../../../core/wire/catalogue';
import type { OddsChanged } from '../../../core/wire/push';
import { groupByEvent, isBoostOpen, isManualBoostOpen, withBoostChange } from './boost-rules';

const NOW = Date.parse('2026-01-01T12:00:00Z');
const detail = (market: number, odds: number, expectedStart = '2026-01-01T15:00:00Z') => ({
  event: { id: market, expectedStart },
  eventBetType: { id: market, active: true, bettingAllowed: true },
  eventBetTypeItem: { id: market * 10, odds, active: true, bettingAllowed: true },
});
const boost = (...details: ReturnType<typeof detail>[]) =>
  ({ id: 1, fixedOdds: 5, initialFixedOdds: 4, multiplier: 1.25, details }) as unknown as OddsBoost;

it('new odds and a closed market change a copy of the boost that has them, and nothing else', () => {
  const boosts = [boost(detail(1, 2), detail(2, 2)), boost(detail(3, 2))];
  const before = structuredClone(boosts);
  const message = { eventBetTypeId: 2, bettingAllowed: false, items: [{ eventBetTypeItemId: 20, odds: 3 }] };
  const changed = withBoostChange(boosts, message as OddsChanged);
  expect(changed[0]).toMatchObject({ initialFixedOdds: 6, fixedOdds: 7.5 });
  expect([isBoostOpen(boosts[0]!, NOW), isBoostOpen(changed[0]!, NOW)]).toEqual([true, false]);
  expect(changed[1]).toBe(boosts[1]);
  expect(boosts).toEqual(before);
  expect(withBoostChange(boosts, { ...message, eventBetTypeId: 9 } as OddsChanged)).toBe(boosts);
});

it('a boost ends with the start of its first match, or when the operator says so', () => {
  expect(isBoostOpen(boost(detail(1, 2), detail(2, 2, '2026-01-01T11:59:00Z')), NOW)).toBe(false);
  const manual = { active: true, expirationDate: '2026-01-01T12:01:00Z' } as ManualOddsBoost;
  const open = [manual, { ...manual, active: false }, { ...manual, expirationDate: '2026-01-01T11:59:00Z' }];
  expect(open.map((one) => isManualBoostOpen(one, NOW))).toEqual([true, false, false]);
});

it('the boosts of one event stand together, those without an event alone', () => {
  const boosts = [1, null, 1, 2, null].map((eventId, id) => ({ id, eventId }) as ManualOddsBoost);
  expect(groupByEvent(boosts).map(({ manualOddsList }) => manualOddsList.map(({ id }) => id))).toEqual([
    [0, 2],
    [1],
    [3],
    [4],
  ]);
});
