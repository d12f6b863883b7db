import { DrawGameBetType } from '../../../src/core/wire/enumerations.ts';
import type { DrawBetType, Drawn, DrawKind } from '../../world/draws.ts';

/** What was played: numbers of a grid, or one number with its zeros. */
export interface Played {
  betType: DrawBetType;
  numbers: readonly string[];
  extra: readonly string[];
  /** 1 to 3, where the same number can be bet on in several ways. */
  option?: number;
}

export function countChoices(n: number, k: number): number {
  let count = 1;
  for (let taken = 0; taken < k; taken++) count *= (n - taken) / (taken + 1);
  return Math.round(count);
}

/** How many combinations a grid plays: each costs the basic stake. */
export function combinationsOf({ betType, numbers, extra }: Played, { rule }: DrawKind): number {
  return (
    countChoices(numbers.length, betType.selectionCount) *
    (rule.extraNumberEnabled ? countChoices(extra.length, rule.minExtraSelection) : 1)
  );
}

/** What each unit staked has won, all combinations together. */
export function prizeOf(played: Played, kind: DrawKind, drawn: Drawn): number {
  const { pays } = played.betType;
  if (kind.rule.maxBaseNumber <= 100) return prizeOfGrid(played, kind, drawn);
  const [number = ''] = played.numbers;
  const [first = 0, ...others] = drawn.numbers;
  const [second = '', third = ''] = others.map((one) => String(one).padStart(2, '0'));
  const whole = String(first).padStart(3, '0');
  const parts: Record<string, string> = {
    first: whole,
    'end of first': whole.slice(1),
    'last digit of first': whole.slice(2),
    second,
    third,
  };
  if (played.betType.id === DrawGameBetType.Mariage) return prizeOfPair(number, [whole.slice(1), second, third], pays);
  return Object.entries(pays).reduce((sum, [rule, times]) => {
    const [, option, names] = /^(?:option (\d), )?(.*)$/.exec(rule)!;
    const isMeant = !option || Number(option) === played.option;
    const wins = names!
      .split(' + ')
      .map((name) => parts[name])
      .join('');
    return sum + (isMeant && wins === number ? times : 0);
  }, 0);
}

/** Each combination wins by how many of its numbers were drawn. Those that win alike are counted, not written out. */
function prizeOfGrid(played: Played, kind: DrawKind, drawn: Drawn): number {
  const { betType, numbers, extra } = played;
  const drawnAmong = (own: readonly string[], all: readonly number[]): number =>
    own.filter((one) => all.includes(Number(one))).length;
  const right = drawnAmong(numbers, drawn.numbers);
  const rightExtra = drawnAmong(extra, drawn.extra);
  const inExtra = kind.rule.minExtraSelection;
  let won = 0;
  for (let hits = 0; hits <= betType.selectionCount; hits++) {
    const ways = countChoices(right, hits) * countChoices(numbers.length - right, betType.selectionCount - hits);
    for (let more = 0; more <= inExtra; more++) {
      const times = betType.pays[more ? `${hits}+${more}` : String(hits)] ?? 0;
      won += times * ways * countChoices(rightExtra, more) * countChoices(extra.length - rightExtra, inExtra - more);
    }
  }
  return won / combinationsOf(played, kind);
}

function prizeOfPair(number: string, drawn: readonly string[], pays: DrawBetType['pays']): number {
  const pair = [number.slice(0, 2), number.slice(2)];
  const left = [...drawn];
  const isDrawn = pair.every((one) => left.includes(one) && left.splice(left.indexOf(one), 1));
  if (!isDrawn) return 0;
  return pays[pair[0] === pair[1] ? 'one drawn twice' : 'two of the three']!;
}
