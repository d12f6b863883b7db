import { normal, pick, poisson, type Random } from '../random.ts';
import type { Model } from '../sports.ts';
import type { Score } from './course.ts';

export type TimedModel = Exclude<Model, { kind: 'sets' }>;

/** How many goals or points the two sides are expected to score; `edge` is the home side's strength less the other's. */
export function expectedScore(model: TimedModel, edge: number, tempo: number): Score {
  if (model.kind === 'points') {
    const difference = model.home - model.away + model.k * edge;
    const total = (model.home + model.away) * tempo;
    return [(total + difference) / 2, (total - difference) / 2];
  }
  const factor = Math.exp(model.k * edge);
  return [model.home * tempo * factor, (model.away * tempo) / factor];
}

export function drawScore(model: TimedModel, edge: number, tempo: number, random: Random): Score {
  const [home, away] = expectedScore(model, edge, tempo);
  for (;;) {
    let score: Score;
    if (model.kind === 'goals') score = [poisson(random, home), poisson(random, away)];
    else {
      const difference = home - away + model.sd * normal(random);
      const total = home + away + model.totalSd * normal(random);
      const steps = model.steps ?? [1];
      score = [nearestSum((total + difference) / 2, steps), nearestSum((total - difference) / 2, steps)];
    }
    // Draws are likelier than the two scores alone would make them.
    if (score[0] === score[1] || random() < 1 / (model.draw ?? 1)) return score;
  }
}

const sums = new WeakMap<readonly number[], boolean[]>();

/** Whether scores of these sizes can add up to a total. */
function canReach(total: number, steps: readonly number[]): boolean {
  const known = sums.get(steps) ?? [true];
  sums.set(steps, known);
  for (let sum = known.length; sum <= total; sum++) known[sum] = steps.some((step) => known[sum - step] ?? false);
  return known[total] ?? false;
}

function nearestSum(value: number, steps: readonly number[]): number {
  const wanted = Math.max(0, Math.round(value));
  for (let off = 0; ; off++) {
    for (const total of [wanted - off, wanted + off]) if (canReach(total, steps)) return total;
  }
}

/** The single scores that make up a total. */
export function splitTotal(total: number, steps: readonly number[], random: Random): number[] {
  const scores: number[] = [];
  while (total > 0) {
    const step = pick(
      random,
      steps.filter((one) => canReach(total - one, steps)),
    );
    scores.push(step);
    total -= step;
  }
  return scores;
}
