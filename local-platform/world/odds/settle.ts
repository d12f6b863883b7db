import type { Match } from '../match.ts';
import { isPeriod, type Moment, type Score, type Side } from '../play/course.ts';
import { holds, readCondition, type Values } from './condition.ts';
import { type Definition, findDefinition, marketOfPick, type Pick as Selection } from './definitions.ts';

export type Outcome = 'Won' | 'Lost' | 'Refunded';

/** What became of a selection when its match was over. */
export function outcomeOf(match: Match, pickId: number): Outcome | undefined {
  const definition = findDefinition(match, marketOfPick(pickId));
  const pick = definition?.picks.find(({ id }) => id === pickId);
  if (!definition || !pick) return undefined;
  const values = finalValues(match, definition, pick);
  const { refund } = definition.betType;
  // What was not played to its end has no winner.
  const isMissing = pick.condition.tests.some(({ sum }) => sum.some(([variable]) => values[variable] === undefined));
  if (isMissing || (refund?.includes('=') && holds(readCondition(refund), values))) return 'Refunded';
  return holds(pick.condition, values) ? 'Won' : 'Lost';
}

/** What became of an offer that only a condition describes. */
export function outcomeOfCondition(match: Match, condition: string): Outcome {
  return holds(readCondition(condition), finalValues(match, { betType: {}, n: 1 }, {})) ? 'Won' : 'Lost';
}

type About = Pick<Definition, 'n'> & { betType: Partial<Definition['betType']> };

function finalValues({ course, fixture }: Match, { betType, n }: About, { player }: Partial<Selection>): Values {
  const { bestOf } = fixture.league.sport;
  const last = course.moments.at(-1)!;
  const regular = fixture.league.phases.filter(([detail]) => detail.startsWith('Period')).length;
  const periods = course.phases.filter(isPeriod);
  const isShootOut = (index: number): boolean => periods[index]?.detail === 'PeriodPenalties';
  const counted = last.scores.filter((_score, index) => index < regular || (betType.extraTime && !isShootOut(index)));
  const [h, a] = bestOf ? last.total : addUp(counted);
  const [h1, a1] = addUp(last.scores.slice(0, Math.ceil(regular / 2)));
  const [hn, an] = last.scores[n - 1] ?? [undefined, undefined];
  const all = addUp(counted);
  const goals = course.incidents.filter(({ kind }) => kind === 'Goal');
  const isOwn = ({ side, player: name }: (typeof goals)[0]): boolean => side === player?.side && name === player.name;
  // A shoot-out counts as one more goal for its winner.
  const [extraHome, extraAway] =
    betType.extraTime && h === a ? (last.scores.find((_s, at) => isShootOut(at)) ?? [0, 0]) : [0, 0];
  return {
    h: h + Number(extraHome > extraAway),
    a: a + Number(extraAway > extraHome),
    h1,
    a1,
    ...(hn === undefined ? {} : { hn, an }),
    games: all[0] + all[1],
    points: all[0] + all[1],
    cards: course.incidents.length - goals.length,
    next: (scorerOf(course.moments, regular, n) ?? -1) + 1,
    ...gameOf(scorerOf(course.moments, regular, n)),
    scored: goals.filter(isOwn).length,
    first: Number(!!goals[0] && isOwn(goals[0])),
  };
}

function gameOf(winner: Side | undefined): Values {
  return winner === undefined ? {} : { game: winner + 1 };
}

function addUp(scores: readonly Score[]): Score {
  return scores.reduce<Score>((sum, score) => [sum[0] + score[0], sum[1] + score[1]], [0, 0]);
}

/** Who scored the nth goal, or won the nth game. */
function scorerOf(moments: readonly Moment[], regular: number, n: number): Side | undefined {
  const totals = moments.map(({ scores }) => addUp(scores.slice(0, regular)));
  const at = totals.findIndex(([home, away]) => home + away >= n);
  if (at < 1) return undefined;
  return totals[at]![0] > totals[at - 1]![0] ? 0 : 1;
}
