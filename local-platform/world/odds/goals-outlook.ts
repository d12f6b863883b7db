import { expectedScore, type TimedModel } from '../play/final-score.ts';
import { type Condition, holds, speaksOf, type Sum, type Values } from './condition.ts';
import type { About, Outlook } from './outlook.ts';
import type { Situation } from './situation.ts';

interface Outcome {
  chance: number;
  values: Values;
}
type Pair = readonly [number, number];

const NEGLIGIBLE = 1e-6;

/** Goals fall independently of each other: what is still to come is a Poisson figure for each side. */
export function goalsOutlook(situation: Situation): Outlook {
  const { periods, regular, incidents, edge, tempo, league } = situation;
  const model = league.model as TimedModel;
  const means = expectedScore(model, edge, tempo);
  const indexes = periods.map((_period, index) => index);
  const half = indexes.slice(0, Math.ceil(regular / 2));
  const known = new Map<string, readonly Outcome[]>();

  const scored = (among: number[]): Pair => [
    total(among, (at) => periods[at]!.score[0]),
    total(among, (at) => periods[at]!.score[1]),
  ];
  const toCome = (among: number[]): Pair => {
    const part = total(among, (at) => periods[at]!.share * periods[at]!.left);
    return [means[0] * part, means[1] * part];
  };

  /** All scores that the periods can still end with. */
  function grid(among: number[]): readonly (readonly [chance: number, home: number, away: number])[] {
    const [home, away] = scored(among);
    const more = toCome(among).map(chancesOf) as [number[], number[]];
    return more[0].flatMap((first, h) =>
      more[1]
        .map((second, a) => [first * second, home + h, away + a] as const)
        .filter(([chance]) => chance > NEGLIGIBLE),
    );
  }

  function outcomes(condition: Condition, { n, extraTime }: About): readonly Outcome[] {
    const ofPeriod = speaksOf(condition, 'hn', 'an');
    const ofHalf = speaksOf(condition, 'h1', 'a1');
    const ofMatch = speaksOf(condition, 'h', 'a');
    const key = [ofPeriod && n, ofHalf, ofMatch, extraTime].join();
    let list = known.get(key);
    if (!list) {
      const played = extraTime ? indexes : indexes.slice(0, regular);
      if (ofPeriod) list = grid([n - 1]).map(([chance, hn, an]) => ({ chance, values: { hn, an } }));
      else if (!ofHalf) list = weighDraws(grid(played).map(([chance, h, a]) => ({ chance, values: { h, a } })));
      else if (!ofMatch) list = grid(half).map(([chance, h1, a1]) => ({ chance, values: { h1, a1 } }));
      else {
        const rest = grid(played.filter((at) => !half.includes(at)));
        list = weighDraws(
          grid(half).flatMap(([first, h1, a1]) =>
            rest
              .filter(([second]) => first * second > NEGLIGIBLE)
              .map(([second, h, a]) => ({ chance: first * second, values: { h1, a1, h: h1 + h, a: a1 + a } })),
          ),
        );
      }
      known.set(key, list);
    }
    return list;
  }

  function weighDraws(list: Outcome[]): Outcome[] {
    const weighted = list.map(({ chance, values }) => ({
      chance: values.h === values.a ? chance * (model.draw ?? 1) : chance,
      values,
    }));
    const sum = total(weighted, ({ chance }) => chance);
    return weighted.map(({ chance, values }) => ({ chance: chance / sum, values }));
  }

  function chanceOfGoal(condition: Condition, { n, player }: About): number {
    const rates = toCome(indexes.slice(0, regular));
    const any = 1 - Math.exp(-rates[0] - rates[1]);
    if (player && speaksOf(condition, 'scored')) {
      const hasScored = incidents.some(
        ({ kind, side, player: name }) => kind === 'Goal' && side === player.side && name === player.name,
      );
      return hasScored ? 1 : 1 - Math.exp(-rates[player.side] * player.share);
    }
    const [home, away] = scored(indexes.slice(0, regular));
    if (n <= home + away) return 0;
    const share = (side: 0 | 1): number => (any * rates[side]) / (rates[0] + rates[1] || 1);
    if (player) return share(player.side) * player.share;
    return (
      Number(holds(condition, { next: 0 })) * (1 - any) +
      Number(holds(condition, { next: 1 })) * share(0) +
      Number(holds(condition, { next: 2 })) * share(1)
    );
  }

  function chanceOfCards(condition: Condition): number {
    const shown = incidents.filter(({ kind }) => kind !== 'Goal').length;
    const usual = Object.values(league.sport.cards ?? {}).flatMap((means) =>
      means.map((mean, period) => mean * periods[period]!.left),
    );
    const sum = total(usual, (mean) => mean);
    return total(chancesOf(sum), (chance, more) => (holds(condition, { cards: shown + more }) ? chance : 0));
  }

  return {
    chance(condition, about) {
      if (speaksOf(condition, 'next', 'scored', 'first')) return chanceOfGoal(condition, about);
      if (speaksOf(condition, 'cards')) return chanceOfCards(condition);
      return total(outcomes(condition, about), ({ chance, values }) => (holds(condition, values) ? chance : 0));
    },
    expected: (sum: Sum, { extraTime }) => {
      const played = extraTime ? indexes : indexes.slice(0, regular);
      const reached = scored(played).map((goals, side) => goals + toCome(played)[side]!);
      return total(sum, ([variable, weight]) => weight * reached[variable.startsWith('h') ? 0 : 1]!);
    },
  };
}

function total<T>(list: readonly T[], value: (one: T, index: number) => number): number {
  let sum = 0;
  for (let index = 0; index < list.length; index++) sum += value(list[index]!, index);
  return sum;
}

/** Chances of 0, 1, 2, … goals, as far as they matter. */
function chancesOf(mean: number): number[] {
  const chances = [Math.exp(-mean)];
  for (let goals = 1; goals < mean || chances.at(-1)! > NEGLIGIBLE; goals++)
    chances.push((chances.at(-1)! * mean) / goals);
  return chances;
}
