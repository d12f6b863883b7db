/** The instant at which the current day began in a time zone such as "Europe/Paris". */
export function startOfDayInZone(timeZone: string, now = new Date()): Date {
  const wall = wallClock(timeZone, now);
  const midnight = Date.UTC(wall.year, wall.month - 1, wall.day);
  // The zone's distance from UTC at midnight may differ from the present one: correct it until it fits.
  let instant = midnight - offset(timeZone, now.getTime());
  instant = midnight - offset(timeZone, instant);
  const settled = midnight - offset(timeZone, instant);
  // Where the clocks skip midnight, the day begins at the first instant that exists.
  return new Date(Math.max(instant, settled));
}

/** How far the zone's wall clock is ahead of UTC at an instant, in milliseconds. */
function offset(timeZone: string, instant: number): number {
  const { year, month, day, hour, minute, second } = wallClock(timeZone, new Date(instant));
  return Date.UTC(year, month - 1, day, hour, minute, second) - Math.floor(instant / 1000) * 1000;
}

type Field = 'year' | 'month' | 'day' | 'hour' | 'minute' | 'second';

function wallClock(timeZone: string, date: Date): Record<Field, number> {
  const parts = new Intl.DateTimeFormat('en-US', {
    timeZone,
    hourCycle: 'h23',
    year: 'numeric',
    month: 'numeric',
    day: 'numeric',
    hour: 'numeric',
    minute: 'numeric',
    second: 'numeric',
  }).formatToParts(date);
  return Object.fromEntries(parts.map(({ type, value }) => [type, Number(value)])) as Record<Field, number>;
}
