import { startOfDayInZone } from '../../../src/core/dates/start-of-day-in-zone.ts';
import { DAY, HOUR } from '../../world/time.ts';

/** As "08:00". The end of the day is "24:00". */
export interface Hours {
  from: string;
  to: string;
}

/** When somebody answers again; undefined while somebody does. */
export function nextOpening({ from, to }: Hours, now: number, timeZone = 'UTC'): number | undefined {
  const today = startOfDayInZone(timeZone, new Date(now)).getTime();
  const opens = today + hoursOf(from);
  if (now < opens) return opens;
  return now < today + hoursOf(to) ? undefined : opens + DAY;
}

function hoursOf(time: string): number {
  const [hours = 0, minutes = 0] = time.split(':').map(Number);
  return (hours + minutes / 60) * HOUR;
}
