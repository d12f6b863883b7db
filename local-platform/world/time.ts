import { startOfDayInZone } from '../../src/core/dates/start-of-day-in-zone.ts';

export const MINUTE = 60_000;
export const HOUR = 60 * MINUTE;
export const DAY = 24 * HOUR;
export const WEEK = 7 * DAY;

/** The day that a zone's calendar shows at an instant, counted from 1970. */
export function dayInZone(time: number, timeZone = 'UTC'): number {
  // Sweden writes dates as years, months and days.
  return Date.parse(new Intl.DateTimeFormat('sv-SE', { timeZone }).format(time)) / DAY;
}

/** The instant at which a day of a zone's calendar begins, as `dayInZone` counts them. */
export function startOfDay(day: number, timeZone = 'UTC'): number {
  const noon = day * DAY + DAY / 2;
  // Far from Greenwich it is another day by then.
  const shift = dayInZone(noon, timeZone) - day;
  return startOfDayInZone(timeZone, new Date(noon - shift * DAY)).getTime();
}

/** The month that a zone's calendar shows at an instant, as "2026-12". */
export function monthInZone(time: number, timeZone = 'UTC'): string {
  return new Intl.DateTimeFormat('sv-SE', { timeZone, year: 'numeric', month: '2-digit' }).format(time);
}
