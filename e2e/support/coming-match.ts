import { World } from '../../local-platform/world/world.ts';
import type { Controls } from './site.ts';

/** When things happen in a match, in milliseconds since 1970. */
export interface MatchTimes {
  id: number;
  start: number;
  /** The first goal. No bets are taken from shortly before it until 25 seconds after. */
  goal: number;
  end: number;
}

/** The next soccer match whose first goal is not followed at once by another. The platform's world is the same anywhere. */
export function nextMatchWithGoal(): MatchTimes {
  for (const { id, fixture, course } of new World({ now: () => Date.now() }).coming()) {
    const [goal, next = Infinity] = course.incidents.filter(({ kind }) => kind === 'Goal').map(({ at }) => at);
    if (fixture.league.sport.id === 101 && goal && next - goal > 120_000) {
      return { id, start: fixture.start, goal, end: course.end };
    }
  }
  throw new Error('No goal falls within a week');
}

/** Runs the platform's world on to a time. */
export function clockOf(control: Controls): (time: number) => Promise<void> {
  let ahead = 0;
  return async (time) => {
    const forward = time - Date.now() - ahead;
    ahead += forward;
    await control.forward(forward / 1000);
  };
}
