import { type Fixture } from '../calendar.ts';
import type { Random } from '../random.ts';
import type { Model } from '../sports.ts';
import { MINUTE } from '../time.ts';
import type { Course, Moment, Phase, Score, Side, Span } from './course.ts';
import { playSet } from './one-set.ts';

export type SetModel = Extract<Model, { kind: 'sets' }>;

/** Bets are closed while one set ends and the next is priced. */
const HALT: Span = [-3_000, 20_000];

export function setChance({ edge, k }: SetModel, difference: number): number {
  return 1 / (1 + Math.exp(-edge - k * difference));
}

/** A match that goes to whoever wins more than half of its sets, legs or frames. */
export function playSets({ league, start, home, away }: Fixture, random: Random): Course {
  const { sport } = league;
  const model = league.model as SetModel;
  const chance = setChance(model, home.strength - away.strength);
  const needed = Math.ceil(sport.bestOf! / 2);
  const phases: Phase[] = [];
  const moments: Moment[] = [];
  const halts: Span[] = [];
  let finished: readonly Score[] = [];
  let total: Score = [0, 0];
  let from = start;
  for (const [detail, , minutes] of league.phases) {
    if (Math.max(...total) === needed) break;
    let length = minutes * MINUTE;
    if (detail.startsWith('Period')) {
      const winner: Side = random() < chance ? 0 : 1;
      const steps = playSet(sport, winner, finished.length === sport.bestOf! - 1, random);
      const { score } = steps.at(-1)!;
      // The points of a frame say nothing about its length.
      if (sport.set) length *= (score[0] + score[1]) / model.perSet;
      const each = (length - 1) / (steps.length - 1);
      const before = finished;
      finished = [...before, score];
      const won: Score = winner ? [total[0], total[1] + 1] : [total[0] + 1, total[1]];
      steps.forEach(({ score, ...service }, index) => {
        const isOver = index === steps.length - 1;
        const at = Math.floor(from + each * index);
        moments.push({ at, scores: [...before, score], total: isOver ? won : total, ...service });
      });
      total = won;
      halts.push([from + length + HALT[0], from + length + HALT[1]]);
    }
    const to = Math.floor(from + length);
    phases.push({ detail, from, to });
    from = to;
  }
  return { phases, moments, incidents: [], halts, end: from };
}
