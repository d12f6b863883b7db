import type { EventStateType } from '../../src/core/wire/enumerations.ts';
import type { Match } from './match.ts';
import type { Lean } from './odds/situation.ts';
import { latest, type Moment, type Phase } from './play/course.ts';
import { randomFrom } from './random.ts';
import { HOUR, MINUTE } from './time.ts';

/** How a match stands at one time. */
export interface Standing {
  state: EventStateType;
  stage: 'coming' | 'live' | 'over';
  /** While it is played. */
  phase?: Phase;
  /** What has happened last, also after the match. */
  moment?: Moment;
  /** No bets are taken for some seconds. */
  isHalted: boolean;
  /** Since when the prices stand as they do. */
  pricedAt: number;
  /** Changes whenever the score board or a price does. */
  version: string;
}

const SOON = 5 * MINUTE;
const UNTIL_SETTLED = 3 * MINUTE;
const PRICED_EVERY = { coming: 4 * MINUTE, live: 12_000 };

export function standingAt(match: Match, now: number): Standing {
  const { start } = match.fixture;
  if (now < start) {
    const pricedAt = lastStep(match, now, PRICED_EVERY.coming);
    const state = now < start - SOON ? 'Undisputed' : 'AboutToStart';
    return { state, stage: 'coming', isHalted: false, pricedAt, version: `${state} ${pricedAt}` };
  }
  const { phases, moments, halts, end } = match.course;
  const moment = latest(moments, ({ at }) => at, now)!;
  if (now >= end) {
    const state = now < end + UNTIL_SETTLED ? 'Finished' : 'Settled';
    return { state, stage: 'over', moment, isHalted: true, pricedAt: end, version: state };
  }
  const phase = latest(phases, ({ from }) => from, now)!;
  const pricedAt = Math.max(phase.from, lastStep(match, now, PRICED_EVERY.live));
  const isHalted = halts.some(([from, to]) => now >= from && now < to);
  const version = [pricedAt, moment.at, isHalted, clockState(phase, now)].join();
  return { state: 'Started', stage: 'live', phase, moment, isHalted, pricedAt, version };
}

/** A clock counts by itself: only its starts and stops are news, and the begin of added time. */
function clockState({ clock }: Phase, now: number): string {
  if (!clock) return '';
  const run = clock.runs.findIndex(([from, to]) => now >= from && now < to);
  const [from] = clock.runs[run] ?? [0];
  return `${run} ${run >= 0 && now - from >= clock.length}`;
}

/** Prices move in steps, those of each match at other times. */
function lastStep({ id }: Match, now: number, step: number): number {
  const offset = (id * 7919) % step;
  return Math.floor((now - offset) / step) * step + offset;
}

/** The market leans now to one side, now to the other: slowly, and a little more at each step. */
export function leanAt({ id, seed }: Match, { pricedAt, stage }: Standing): Lean {
  const tide = pricedAt / (stage === 'live' ? 10 * MINUTE : 6 * HOUR);
  const hour = Math.floor(tide);
  const at = (key: number): number => randomFrom(seed, id, key)() * 2 - 1;
  const slow = at(hour) + (at(hour + 1) - at(hour)) * (tide - hour);
  const quick = randomFrom(seed, id, Math.floor(pricedAt / 1000));
  return { edge: 2 * slow + quick() - 0.5, tempo: 1 + 0.03 * at(-hour) + 0.02 * (quick() - 0.5) };
}
