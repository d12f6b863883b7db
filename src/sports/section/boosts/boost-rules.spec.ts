import { TestBed } from '@angular/core/testing';
import { start } from '../../../bet-slip/testing/start-slip';
import { PlatformClock } from '../../../core/dates/platform-clock.service';
import type { ManualOddsBoost, OddsBoost } from '../../../core/wire/catalogue';
import { BoostPicks } from './boost-picks.service';
import { groupByEvent, isBoostOpen, isManualBoostOpen } from './boost-rules';

const NOW = Date.parse('2026-01-01T12:00:00Z');
const detail = (market: number, odds: number, expectedStart = '2026-01-01T15:00:00Z') => ({
  event: { id: market, expectedStart },
  eventBetType: { id: market, active: true, bettingAllowed: true },
  eventBetTypeItem: { id: market * 10, odds, active: true, bettingAllowed: true },
});
const boost = (...details: ReturnType<typeof detail>[]) =>
  ({ id: 1, fixedOdds: 5, initialFixedOdds: 4, multiplier: 1.25, details }) as unknown as OddsBoost;

it('a boost ends with the start of its first match, or when the operator says so', () => {
  expect(isBoostOpen(boost(detail(1, 2), detail(2, 2, '2026-01-01T11:59:00Z')), NOW)).toBe(false);
  const manual = { active: true, expirationDate: '2026-01-01T12:01:00Z' } as ManualOddsBoost;
  const open = [
    manual,
    { ...manual, active: undefined! },
    { ...manual, active: false },
    { ...manual, expirationDate: '2026-01-01T11:59:00Z' },
  ];
  expect(open.map((one) => isManualBoostOpen(one, NOW))).toEqual([true, true, false, false]);
});

it('can be taken as long as the platform says, where the device’s clock is fast', () => {
  start();
  TestBed.inject(PlatformClock).learn(Date.now() - 240_000);
  const end = new Date(Date.now() - 60_000).toISOString();
  const picks = TestBed.inject(BoostPicks);
  const offer = { active: true, expirationDate: end } as ManualOddsBoost;
  expect([picks.isOpen(boost(detail(1, 2, end))), picks.isManualOpen(offer)]).toEqual([true, true]);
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
