import type { EventBetType, EventOnWire } from '../../src/core/wire/catalogue.ts';
import { readData } from './data.ts';
import { readCondition } from './odds/condition.ts';
import { outlookOn } from './odds/outlooks.ts';
import { priceOf } from './odds/price.ts';
import { draw, normal, randomFrom } from './random.ts';
import { LEAGUES, type Model } from './sports.ts';
import { fill, inLanguage, type Language, type Text } from './text.ts';

interface Product {
  id: number;
  name: Text;
  type: 'Match' | 'Race' | 'NumbersGame' | 'instantLeague';
  /** Seconds between two rounds, and after the full hour. */
  every: number;
  offset: number;
  league?: string;
  matches?: number;
  runners?: string;
  field?: number;
  equal?: boolean;
}
export interface VirtualEvent extends EventOnWire {
  runners?: readonly { id: number; number: number; name: string }[];
}
interface Round {
  id: number;
  product: Product;
  at: number;
}

const DATA = readData<{
  entryPoints: readonly Product[];
  leagues: Record<string, readonly (readonly [name: string, strength: number, ...colours: string[]])[]>;
  runners: Record<string, readonly string[]>;
  courses: readonly string[];
  raceBetTypes: readonly { id: number; name: Text; margin: number }[];
  footballBetTypes: readonly {
    id: number;
    name: Text;
    margin: number;
    items: readonly (readonly [string, Text, string])[];
  }[];
  footballModel: Omit<Extract<Model, { kind: 'goals' }>, 'kind'>;
  raceModel: { spread: number };
}>('virtual');

/** Ids say the product, the second of the start, and which match of the round. */
const FIRST_ID = 10_000_000_000;
const MOST_PRODUCTS = 100;
const MOST_MATCHES = 10;
const KIRON = 8;

/** The next matches and races of a virtual product. */
export function nextRounds(productId: number, now: number, count: number): Round[] {
  const index = DATA.entryPoints.findIndex(({ id }) => id === productId);
  const product = DATA.entryPoints[index];
  if (product?.type !== 'Match' && product?.type !== 'Race') return [];
  const { every, offset, matches = 1 } = product;
  const first = Math.floor(now / 1000 / every) * every + offset;
  const starts = Array.from({ length: count + 2 }, (_one, round) => first + (round - 1) * every);
  return starts
    .filter((second) => second * 1000 > now)
    .flatMap((second) =>
      Array.from({ length: matches }, (_one, place) => ({
        id: FIRST_ID + (second * MOST_PRODUCTS + index) * MOST_MATCHES + place,
        product,
        at: second * 1000,
      })),
    )
    .slice(0, count);
}

export function findRound(id: number): Round | undefined {
  const code = Math.floor((id - FIRST_ID) / MOST_MATCHES);
  const product = DATA.entryPoints[code % MOST_PRODUCTS];
  return id < FIRST_ID || !product ? undefined : { id, product, at: Math.floor(code / MOST_PRODUCTS) * 1000 };
}

export function roundRecord({ id, product, at }: Round, now: number, language: Language): VirtualEvent {
  const own = product.type === 'Match' ? match(id, product, language) : race(id, product, language);
  return {
    id,
    entryPointId: product.id,
    categories: [inLanguage(product.name, language)],
    categoryPath: `/${product.id}`,
    eventCategoryId: product.id,
    expectedStart: new Date(at).toISOString(),
    state: now < at ? 'Undisputed' : 'Finished',
    preEventOrLive: 'PreEvent',
    willBeOfferedLive: false,
    isVirtual: true,
    liveEventBetTypeCount: 0,
    preEventEventBetTypeCount: own.eventBetTypes.length,
    dataSourceId: KIRON,
    displayId: id % 100_000,
    ...own,
  };
}

type Own = Pick<VirtualEvent, 'eventType' | 'eventBetTypes'> & Partial<VirtualEvent>;

function match(id: number, { league }: Product, language: Language): Own {
  // All matches of a round share one draw, so that nobody plays twice.
  const teams = DATA.leagues[league!]!;
  const pairs = draw(randomFrom(Math.floor(id / MOST_MATCHES) % 2 ** 31), teams, teams.length);
  const place = (id % MOST_MATCHES) * 2;
  const [home, away] = pairs.slice(place, place + 2) as [[string, number], [string, number]];
  const outlook = outlookOn({
    league: { ...LEAGUES[0]!, model: { kind: 'goals', ...DATA.footballModel } },
    edge: home[1] - away[1],
    tempo: 1,
    regular: 1,
    periods: [{ score: [0, 0], share: 1, left: 1 }],
    incidents: [],
  });
  const { id: betTypeId, name, margin, items } = DATA.footballBetTypes[0]!;
  const places = { home: home[0], away: away[0] };
  return {
    eventType: 'Match',
    homeTeamName: home[0],
    awayTeamName: away[0],
    eventBetTypes: [
      market(
        id,
        betTypeId,
        inLanguage(name, language),
        items.map(([shortName, longName, condition]) => ({
          shortName,
          longName: fill(longName, places, language),
          odds: priceOf(outlook.chance(readCondition(condition), { n: 1, extraTime: false }), margin),
        })),
      ),
    ],
  };
}

function race(id: number, { runners, field = 6, equal }: Product, language: Language): Own {
  const random = randomFrom(id % 2 ** 31);
  const names = draw(random, DATA.runners[runners!]!, field);
  const weights = names.map(() => Math.exp(equal ? 0 : DATA.raceModel.spread * normal(random)));
  const whole = weights.reduce((sum, weight) => sum + weight, 0);
  const { id: betTypeId, name, margin } = DATA.raceBetTypes[0]!;
  const starters = names.map((runner, index) => ({ id: id * 100 + index, number: index + 1, name: runner }));
  return {
    eventType: 'Race',
    name: DATA.courses[id % DATA.courses.length]!,
    eventBetTypes: [
      market(
        id,
        betTypeId,
        inLanguage(name, language),
        starters.map((runner, index) => ({
          shortName: String(runner.number),
          longName: runner.name,
          odds: priceOf(weights[index]! / whole, margin),
          runnerId: runner.id,
        })),
      ),
    ],
    runners: starters,
  };
}

function market(
  eventId: number,
  betTypeId: number,
  name: string,
  items: readonly { shortName: string; longName: string; odds: number }[],
): EventBetType {
  return {
    id: eventId * 10,
    betTypeId,
    name,
    active: true,
    bettingAllowed: true,
    baseAmount: 0.5,
    minimumAmountIncrement: 0.1,
    maximumAmount: 100,
    eventBetTypeItems: items.map((item, index) => ({
      id: eventId * 1000 + index,
      active: true,
      bettingAllowed: true,
      ...item,
    })),
    displayPriority: 1,
    isAsian: false,
    hasExplanations: false,
  };
}
