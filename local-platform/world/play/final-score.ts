import { normal, pick, poisson, type Random } from '../random.ts';
import type { Model } from '../sports.ts';
import type { Score } from './course.ts';

export type TimedModel = Exclude<Model, { kind: 'sets' }>;
type PointsModel = Extract<Model, { kind: 'points' }>;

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

/** One score, and how far the match had come by then, from 0 to 1. */
export interface SingleScore {
  part: number;
  points: number;
}

/** Every single score of a match, for each side. They fall independently, so that the odds in play hold as well. */
export function drawScores(model: TimedModel, edge: number, tempo: number, random: Random): SingleScore[][] {
  const means = expectedScore(model, edge, tempo);
  for (;;) {
    const scores =
      model.kind === 'goals'
        ? means.map((mean) => Array.from({ length: poisson(random, mean) }, () => ({ part: random(), points: 1 })))
        : takeTurns(model, means, random);
    const [home, away] = scores.map((list) => list.reduce((sum, { points }) => sum + points, 0));
    // Draws are likelier than the two scores alone would make them.
    if (home === away || random() < 1 / (model.draw ?? 1)) return scores;
  }
}

/**
 * The sides attack in turn, and a turn brings points or none. How many turns there are, and how often one succeeds,
 * follows from the deviations that the model asks for.
 */
function takeTurns({ steps = [1], sd, totalSd }: PointsModel, means: Score, random: Random): SingleScore[][] {
  const mean = (means[0] + means[1]) / 2;
  const usual = average(steps);
  const success = (average(steps.map((step) => step ** 2)) / usual - sd ** 2 / 2 / mean) / usual;
  const turns = mean / (success * usual);
  const pace = (turns * Math.sqrt(Math.max(0, totalSd ** 2 - sd ** 2))) / (2 * mean);
  const count = Math.round(turns + pace * normal(random));
  return means.map((expected) =>
    Array.from({ length: count }, (_turn, index) => ({
      part: (index + random()) / count,
      points: random() < expected / (turns * usual) ? pick(random, steps) : 0,
    })).filter(({ points }) => points > 0),
  );
}

function average(list: readonly number[]): number {
  return list.reduce((sum, value) => sum + value, 0) / list.length;
}
