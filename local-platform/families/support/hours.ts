import { minutesOf } from '../../world/sports.ts';
import { DAY, dayInZone, MINUTE, startOfDay } from '../../world/time.ts';

/** As "08:00". The end of the day is "24:00". */
export interface Hours {
  from: string;
  to: string;
}

/** When somebody answers again; undefined while somebody does. */
export function nextOpening({ from, to }: Hours, now: number, timeZone = 'UTC'): number | undefined {
  const today = dayInZone(now, timeZone);
  // Clocks change at night, so the hours of a day are counted from its end.
  const at = (day: number, time: string): number => startOfDay(day + 1, timeZone) - DAY + minutesOf(time) * MINUTE;
  if (now < at(today, from)) return at(today, from);
  return now < at(today, to) ? undefined : at(today + 1, from);
}
