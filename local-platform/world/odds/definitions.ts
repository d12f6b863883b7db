import type { Fixture } from '../calendar.ts';
import type { Match } from '../match.ts';
import { isPeriod } from '../play/course.ts';
import { playersOf } from '../play/players.ts';
import type { Places, Text } from '../text.ts';
import { BET_TYPES, type BetType, betTypeIdOf, type Offer } from './bet-types.ts';
import { type Condition, readCondition } from './condition.ts';
import type { PlayerView } from './outlook.ts';
import { outlookOn } from './outlooks.ts';
import { beforeMatch, duringMatch, LEVEL } from './situation.ts';

/** A selection of a market, without its price. */
export interface Pick {
  id: number;
  short: Text;
  long: Text;
  places: Places;
  condition: Condition;
  player?: PlayerView;
}

/** A market, without its prices. */
export interface Definition {
  id: number;
  betType: BetType;
  betTypeId: number;
  isLive: boolean;
  /** The period, goal or game that it is about. */
  n: number;
  /** Lists show this one of several lines. */
  isFirst: boolean;
  places: Places;
  picks: readonly Pick[];
}

/** Ids say where a market comes from: nothing has to be remembered to find it again. */
const PER_MATCH = 100_000;
const LIVE = 50_000;
const PER_OFFER = 2000;
const PER_ROUND = 20;
const PER_MARKET = 100;
const MOST_GOALS = 4;

export function matchOfMarket(marketId: number): number {
  return Math.floor(marketId / PER_MATCH);
}

export function marketOfPick(pickId: number): number {
  return Math.floor(pickId / PER_MARKET);
}

export function isLiveMarket(marketId: number): boolean {
  return marketId % PER_MATCH >= LIVE;
}

export function placeOfMarket(marketId: number): number {
  return Math.floor((marketId % LIVE) / PER_OFFER);
}

/** The selection of the live market that follows a selection on the final result. */
export function pickDuringMatch(pickId: number): number {
  return isLiveMarket(marketOfPick(pickId)) ? pickId : pickId + LIVE * PER_MARKET;
}

const known = new WeakMap<Match, Map<number, readonly Definition[]>>();

export function findDefinition(match: Match, marketId: number): Definition | undefined {
  const place = placeOfMarket(marketId);
  if (!BET_TYPES.sports[match.fixture.league.sport.id]!.markets[place]) return undefined;
  const round = Math.floor((marketId % PER_OFFER) / PER_ROUND);
  return define(match, isLiveMarket(marketId), place, round).find(({ id }) => id === marketId);
}

/**
 * The markets that a sport's offer makes, one for each line. `round` tells apart those that follow each other during a
 * match: by goal, game or period.
 */
export function define(match: Match, isLive: boolean, place: number, round: number): readonly Definition[] {
  const { fixture } = match;
  const first = fixture.id * PER_MATCH + (isLive ? LIVE : 0) + place * PER_OFFER + round * PER_ROUND;
  const ofMatch = known.get(match) ?? new Map<number, readonly Definition[]>();
  known.set(match, ofMatch);
  let definitions = ofMatch.get(first);
  if (!definitions) {
    const offer = BET_TYPES.sports[fixture.league.sport.id]!.markets[place]!;
    const betType = BET_TYPES.betTypes.find(({ id, live }) => offer.id === (id ?? live))!;
    const betTypeId = isLive ? betType.live : betType.id;
    const n = Math.max(1, round);
    const lines = linesOf(offer, betType, match, isLive ? round : 0);
    definitions = lines.map((line, index) => ({
      id: first + index,
      betType,
      betTypeId: betTypeIdOf(betTypeId ?? 0, offer.n ? n : 1),
      isLive,
      n,
      isFirst: line === (offer.first ?? lines[Math.floor(lines.length / 2)]),
      places: { home: fixture.home.name, away: fixture.away.name, n },
      picks: picksOf(betType, fixture, n, line).map((pick, at) => ({ id: (first + index) * PER_MARKET + at, ...pick })),
    }));
    ofMatch.set(first, definitions);
  }
  return definitions;
}

/** Fixed lines, or lines around what is expected before the match and at the start of each later period. */
function linesOf(offer: Offer, betType: BetType, match: Match, period: number): readonly number[] {
  if (!offer.around) return offer.lines ?? [0];
  const start = offer.n || !period ? undefined : match.course.phases.filter(isPeriod)[period - 1]?.from;
  const situation = start === undefined ? beforeMatch(match.fixture, LEVEL) : duringMatch(match, start, start, LEVEL);
  const condition = betType.items[0]![2];
  const [{ sum }] = readCondition(condition).tests as [Condition['tests'][0]];
  const figure = outlookOn(situation).expected(sum, { n: Math.max(1, period), extraTime: !!betType.extraTime });
  const isHandicap = condition.includes('+ line');
  const middle = Math.round(isHandicap ? -figure : figure) - 0.5;
  return offer.around.map((off) => middle + off);
}

function picksOf(betType: BetType, fixture: Fixture, n: number, line: number): Omit<Pick, 'id'>[] {
  const places: Places = { home: fixture.home.name, away: fixture.away.name, n, line };
  return betType.items.flatMap(([short, long, text]) => {
    const pick = (more: Places, condition: string, player?: PlayerView): Omit<Pick, 'id'> => ({
      short,
      long,
      places: { ...places, ...more },
      condition: readCondition(condition, line),
      ...(player ? { player } : {}),
    });
    if (text.includes('{h}')) {
      return scoresOf(fixture).map(([h, a]) =>
        pick({ h, a }, text.replace('{h}', String(h)).replace('{a}', String(a))),
      );
    }
    if (JSON.stringify(short).includes('{player}')) {
      return scorersOf(fixture).map((player) => pick({ player: player.name }, text, player));
    }
    return [pick({}, text)];
  });
}

/** The final scores that a match can be bet on: all small ones, or all that a match in sets can end with. */
function scoresOf({ league }: Fixture): (readonly [number, number])[] {
  const { bestOf } = league.sport;
  const most = bestOf ? Math.ceil(bestOf / 2) : MOST_GOALS;
  const counts = Array.from({ length: most + 1 }, (_one, count) => count);
  const all = counts.flatMap((h) => counts.map((a) => [h, a] as const));
  return bestOf ? all.filter(([h, a]) => Math.max(h, a) === most && h !== a) : all;
}

function scorersOf({ league, home, away }: Fixture): PlayerView[] {
  const weights = league.sport.scorers ?? [];
  const whole = weights.reduce((sum, weight) => sum + weight, 0);
  return [home, away]
    .flatMap((team, side) =>
      playersOf(team, league.sport).map((name, place) => ({
        side: side as 0 | 1,
        name,
        share: (weights[place] ?? 0) / whole,
      })),
    )
    .filter(({ share }) => share > 0)
    .sort((one, other) => other.share - one.share);
}
