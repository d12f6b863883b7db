import type { Fixture } from '../calendar.ts';
import type { Match } from '../match.ts';
import { type Incident, isPeriod, latest, type Moment, type Phase, type Score } from '../play/course.ts';
import { elapsed } from '../play/match-clock.ts';
import type { League } from '../sports.ts';

/** One period as the prices see it. */
export interface PeriodView {
  score: Score;
  /** Its part of what a match usually brings. */
  share: number;
  /** How much of the period is still to be played. */
  left: number;
}

/** Everything that a price depends on. */
export interface Situation {
  league: League;
  /** The home side's strength less the other's. */
  edge: number;
  tempo: number;
  /** How many periods a match has without extra time. */
  regular: number;
  /** All regular periods, and extra time once it has begun. */
  periods: readonly PeriodView[];
  /** The last thing that has happened; nothing before the match. */
  moment?: Moment;
  /** Goals and cards so far. */
  incidents: readonly Incident[];
}

/** How the market leans at the moment: it moves the prices a little without any goal. */
export interface Lean {
  edge: number;
  tempo: number;
}
export const LEVEL: Lean = { edge: 0, tempo: 1 };

export function beforeMatch({ league, home, away }: Fixture, lean: Lean): Situation {
  const plan = league.phases.filter(([detail]) => detail.startsWith('Period'));
  const shares = league.sport.typical.perPeriod ?? plan.map(() => 1);
  const whole = shares.reduce((sum, share) => sum + share, 0);
  return {
    league,
    edge: home.strength - away.strength + lean.edge,
    tempo: league.tempo * lean.tempo,
    regular: plan.length,
    periods: shares.map((share) => ({ score: [0, 0], share: share / whole, left: 1 })),
    incidents: [],
  };
}

/** Scores as they are at `now`; how long is still to be played counts from `time`, which moves on in steps. */
export function duringMatch({ fixture, course }: Match, now: number, time: number, lean: Lean): Situation {
  const before = beforeMatch(fixture, lean);
  const moment = latest(course.moments, ({ at }) => at, now)!;
  const begun = course.phases.filter((phase) => isPeriod(phase) && phase.from <= now);
  const regularLength = lengthOf(course.phases.filter(isPeriod).slice(0, before.regular));
  const extraTime = begun.slice(before.regular).filter(({ detail }) => detail !== 'PeriodPenalties');
  const plan = [
    ...before.periods,
    ...extraTime.map((phase) => ({ share: lengthOf([phase]) / regularLength, left: 1, score: [0, 0] as const })),
  ];
  return {
    ...before,
    periods: plan.map((period, index) => ({
      ...period,
      score: moment.scores[index] ?? period.score,
      left: begun[index] ? leftOf(begun[index], time, !!fixture.league.sport.addedTime) : 1,
    })),
    moment,
    incidents: course.incidents.filter(({ at }) => at <= now),
  };
}

function lengthOf(phases: readonly Phase[]): number {
  return phases.reduce((sum, { from, to, clock }) => sum + (clock?.length ?? to - from), 0);
}

function leftOf({ from, to, clock }: Phase, time: number, addedTime: boolean): number {
  const played = clock && !addedTime ? elapsed(clock, time) / clock.length : (time - from) / (to - from);
  return Math.min(1, Math.max(0, 1 - played));
}
