import { addMonthsToDate, daysBetween, getDaysOfMonth, getMonthLeadingDays, getPastDays, isWithin } from './dates';
import { startOfDayInZone } from './start-of-day-in-zone';

describe('dates', () => {
  it('counts local days, whatever the time of day', () => {
    const evening = new Date(2026, 2, 10, 23, 59);
    expect(daysBetween(evening, new Date(2026, 2, 10, 0, 1))).toBe(0);
    expect(daysBetween(new Date(2026, 2, 11, 0, 1), evening)).toBe(1);
    expect(daysBetween(evening, new Date(2026, 2, 12))).toBe(-2);
  });

  it('rolls a day that the month lacks over into the next one', () => {
    expect(addMonthsToDate(new Date(2026, 0, 31), 1)).toEqual(new Date(2026, 2, 3));
  });

  it('lays out a month', () => {
    expect(getDaysOfMonth(new Date(2028, 1, 10)).length).toBe(29);
    expect(getMonthLeadingDays(new Date(2026, 1, 20))).toEqual([]); // begins on a Sunday
    expect(getMonthLeadingDays(new Date(2026, 3, 20))).toEqual([0, 1, 2]);
    expect(getPastDays(0, 6).length).toBe(7);
  });

  it('takes what lies before as within', () => {
    expect(isWithin(new Date(5000), new Date(0), 10)).toBe(true);
    expect(isWithin(new Date(0), new Date(11), 10)).toBe(false);
  });
});

describe('startOfDayInZone', () => {
  it.each([
    ['Europe/Paris', '2026-12-23T10:00:00Z', '2026-12-22T23:00:00.000Z'],
    ['Europe/Paris', '2026-03-29T10:00:00Z', '2026-03-28T23:00:00.000Z'], // the clocks go forward in the night
    ['Europe/Paris', '2026-10-25T10:00:00Z', '2026-10-24T22:00:00.000Z'], // and back
    ['Asia/Kolkata', '2026-12-23T20:00:00Z', '2026-12-23T18:30:00.000Z'], // tomorrow there already, half an hour off
    ['America/Port-au-Prince', '2026-12-23T03:00:00Z', '2026-12-22T05:00:00.000Z'], // still yesterday there
    ['Africa/Cairo', '2026-04-24T10:00:00Z', '2026-04-23T22:00:00.000Z'], // midnight itself is skipped
  ])('%s at %s', (zone, now, start) => {
    expect(startOfDayInZone(zone, new Date(now)).toISOString()).toBe(start);
  });
});
