import type { DrawGameRule, EventBetType, EventOnWire } from '../../src/core/wire/catalogue.ts';
import { readData } from './data.ts';
import { draw as drawSome, randomFrom } from './random.ts';
import { minutesOf } from './sports.ts';
import { inLanguage, type Language, type Text } from './text.ts';
import { DAY, MINUTE } from './time.ts';

interface Kind {
  entryPointId: number;
  rule: Omit<DrawGameRule, 'drawGameDetails'>;
  baseAmount: number;
  betTypes: readonly { id: number; name: Text; selectionCount: number; maxBaseNumber: number }[];
}
interface Game {
  name: Text;
  kind: string;
  days: readonly number[];
  times?: readonly string[];
  first?: string;
  every?: number;
}

const { category, entryPoints, kinds, games, resultAfter } = readData<{
  category: number;
  entryPoints: readonly { id: number; name: Text }[];
  kinds: Record<string, Kind>;
  games: readonly Game[];
  resultAfter: number;
}>('draws');

export const DRAW_ENTRY_POINTS = entryPoints;

/** Ids say which game is drawn, and in which minute. */
const FIRST_ID = 2_000_000_000;
const MOST_GAMES = 50;
const INTERNAL = 1;

interface Draw {
  id: number;
  game: Game;
  at: number;
}

/** All draws of some time, in order. */
export function drawsBetween(from: number, to: number): Draw[] {
  const draws: Draw[] = [];
  for (let day = Math.floor(from / DAY); day * DAY < to; day++) {
    games.forEach((game, index) => {
      if (!game.days.includes((day + 4) % 7)) return;
      for (const minute of minutesOfDay(game)) {
        const at = day * DAY + minute * MINUTE;
        if (at >= from && at < to) draws.push({ id: idOf(index, at), game, at });
      }
    });
  }
  return draws.sort((one, other) => one.at - other.at);
}

export function findDraw(id: number): Draw | undefined {
  const at = Math.floor((id - FIRST_ID) / MOST_GAMES) * MINUTE;
  return id < FIRST_ID ? undefined : drawsBetween(at, at + MINUTE).find((one) => one.id === id);
}

function idOf(index: number, at: number): number {
  return FIRST_ID + (at / MINUTE) * MOST_GAMES + index;
}

function minutesOfDay({ times, first, every }: Game): number[] {
  if (times) return times.map(minutesOf);
  const start = minutesOf(first!);
  return Array.from({ length: Math.ceil((24 * 60 - start) / every!) }, (_one, index) => start + index * every!);
}

export function drawRecord({ id, game, at }: Draw, now: number, language: Language): EventOnWire {
  const { entryPointId, rule, baseAmount, betTypes } = kinds[game.kind]!;
  const isDrawn = now >= at + resultAfter * 1000;
  return {
    id,
    eventType: 'DrawGame',
    name: inLanguage(game.name, language),
    entryPointId,
    categories: [inLanguage(entryPoints.find((one) => one.id === entryPointId)!.name, language)],
    categoryPath: `/${entryPointId}`,
    eventCategoryId: category,
    expectedStart: new Date(at).toISOString(),
    state: isDrawn ? 'Settled' : now >= at ? 'Started' : 'Undisputed',
    preEventOrLive: 'PreEvent',
    willBeOfferedLive: false,
    isVirtual: false,
    eventBetTypes: betTypes.map((betType, index): EventBetType => ({
      id: id * 10 + index,
      betTypeId: betType.id,
      name: inLanguage(betType.name, language),
      active: now < at,
      bettingAllowed: now < at,
      baseAmount,
      minimumAmountIncrement: baseAmount,
      maximumAmount: 100,
      eventBetTypeItems: [],
      displayPriority: index + 1,
      isAsian: false,
      hasExplanations: false,
    })),
    liveEventBetTypeCount: 0,
    preEventEventBetTypeCount: betTypes.length,
    dataSourceId: INTERNAL,
    displayId: id % 100_000,
    drawGameRule: {
      ...rule,
      drawGameDetails: betTypes.map(({ id: betTypeId, selectionCount, maxBaseNumber }) => ({
        betTypeId,
        selectionCount,
        maxBaseNumber,
      })),
    },
    ...(isDrawn ? { result: resultOf(id, rule) } : {}),
  };
}

/** The number of the draw, the drawn numbers, and after an "E" the extra ones. */
function resultOf(id: number, rule: Kind['rule']): string {
  const random = randomFrom(id);
  const numbers = (most: number, count: number): number[] =>
    drawSome(
      random,
      Array.from({ length: most }, (_one, index) => index + 1),
      count,
    );
  const extra = rule.extraNumberEnabled ? ['E', ...numbers(rule.maxExtraNumber, rule.drawnExtraNumberCount)] : [];
  return [id % 100_000, ...numbers(rule.maxBaseNumber, rule.drawnBaseNumberCount), ...extra].join(' ');
}
