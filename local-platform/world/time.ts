export const MINUTE = 60_000;
export const HOUR = 60 * MINUTE;
export const DAY = 24 * HOUR;
export const WEEK = 7 * DAY;

/** The day that a zone's calendar shows at an instant, counted from 1970. */
export function dayInZone(time: number, timeZone = 'UTC'): number {
  // Sweden writes dates as years, months and days.
  return Date.parse(new Intl.DateTimeFormat('sv-SE', { timeZone }).format(time)) / DAY;
}

/** The month that a zone's calendar shows at an instant, as "2026-12". */
export function monthInZone(time: number, timeZone = 'UTC'): string {
  return new Intl.DateTimeFormat('sv-SE', { timeZone, year: 'numeric', month: '2-digit' }).format(time);
}
