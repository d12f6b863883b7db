import type { VirtualRunner } from '../../../src/core/wire/catalogue.ts';
import { readData } from '../data.ts';
import { priceOf } from '../odds/price.ts';
import { draw, normal, pick, pickByWeight, type Random } from '../random.ts';
import { inLanguage, type Language, type Text } from '../text.ts';
import type { VirtualFixture } from './games.ts';
import type { Choice, Designation, Market } from './market.ts';

interface RaceBetType {
  id: number;
  name: Text;
  margin: number;
  items?: '{number}' | readonly (readonly [rule: Rule, name: Text])[];
  /** How many places count, by the size of the field. */
  placesFrom?: Record<string, number>;
  ordered?: boolean;
  /** The fewest and the most runners that can be named. */
  pick?: readonly [number, number];
}
type Rule = 'odd' | 'even' | 'low' | 'high';

const DATA = readData<{
  runners: Record<string, readonly string[]>;
  courses: readonly string[];
  raceBetTypes: readonly RaceBetType[];
  raceModel: { spread: number };
}>('virtual');

export interface Race {
  course: string;
  runners: readonly VirtualRunner[];
  /** Of each runner to win. */
  chances: readonly number[];
}

/** Who runs, and how good they are. */
export function raceOf({ id, game }: VirtualFixture, random: Random): Race {
  const names = draw(random, DATA.runners[game.runners!]!, game.field!);
  const weights = names.map(() => Math.exp(game.equal ? 0 : DATA.raceModel.spread * normal(random)));
  const whole = weights.reduce((sum, weight) => sum + weight, 0);
  return {
    course: pick(random, DATA.courses),
    runners: names.map((name, index) => ({ id: id * 100 + index, number: index + 1, name })),
    chances: weights.map((weight) => weight / whole),
  };
}

/** The numbers of the runners as they come in. */
export function arrivalOf({ chances }: Race, random: Random): number[] {
  const left = chances.map((_chance, index) => index);
  return chances.map(() => {
    const place = pickByWeight(
      random,
      left.map((index) => chances[index]!),
    );
    return left.splice(place, 1)[0]! + 1;
  });
}

export function raceMarkets(race: Race, arrival: () => readonly number[], language: Language): Market[] {
  return DATA.raceBetTypes.map((betType) => {
    const { id: betTypeId, pick: counts, ordered = false } = betType;
    const common = { betTypeId, name: inLanguage(betType.name, language) };
    if (!counts) return { ...common, choices: choicesOf(betType, race, arrival, language) };
    const [minNumberOfItems, maxNumberOfItems] = counts;
    return {
      ...common,
      choices: [],
      designationConfiguration: { isOrdered: ordered, base: { minNumberOfItems, maxNumberOfItems } },
      designation: designationOf(betType, race, arrival),
    };
  });
}

function choicesOf(
  { items, placesFrom = {}, margin }: RaceBetType,
  { runners, chances }: Race,
  arrival: () => readonly number[],
  language: Language,
): Choice[] {
  if (typeof items === 'string') {
    const [, places = 1] = Object.entries(placesFrom).findLast(([least]) => runners.length >= Number(least)) ?? [];
    return runners.map(({ id, number, name }) => ({
      shortName: String(number),
      longName: name,
      runnerId: id,
      odds: priceOf(chanceToBeAmong(number, places, chances), margin),
      isWon: () => arrival().slice(0, places).includes(number),
    }));
  }
  return items!.map(([rule, name]) => {
    const wins = (number: number): boolean => RULES[rule](number, runners.length);
    const chance = chances.reduce((sum, one, index) => sum + (wins(index + 1) ? one : 0), 0);
    return {
      shortName: inLanguage(name, language),
      odds: priceOf(chance, margin),
      isWon: () => wins(arrival()[0]!),
    };
  });
}

/** About the winner's number. */
const RULES: Record<Rule, (number: number, field: number) => boolean> = {
  odd: (number) => number % 2 === 1,
  even: (number) => number % 2 === 0,
  low: (number, field) => number <= field / 2,
  high: (number, field) => number > field / 2,
};

function designationOf(
  { ordered, margin, pick: counts }: RaceBetType,
  { chances }: Race,
  arrival: () => readonly number[],
): Designation {
  const [count] = counts!;
  const canRun = (numbers: readonly number[]): boolean =>
    numbers.length === count && new Set(numbers).size === count && numbers.every((one) => chances[one - 1]);
  const named = (orders: (numbers: readonly number[]) => (readonly number[])[]): Designation => {
    const odds = (numbers: readonly number[]): number | undefined =>
      canRun(numbers)
        ? priceOf(
            orders(numbers).reduce((sum, order) => sum + chanceOfOrder(order, chances), 0),
            margin,
          )
        : undefined;
    return {
      odds,
      prize: (numbers) => {
        const first = arrival().slice(0, count).join();
        return orders(numbers).some((order) => order.join() === first) ? odds(numbers)! : 0;
      },
    };
  };
  const inOrder = named((numbers) => [numbers]);
  return { ...(ordered ? inOrder : named(ordersOf)), inOrder };
}

function ordersOf(numbers: readonly number[]): (readonly number[])[] {
  if (numbers.length < 2) return [numbers];
  return numbers.flatMap((first) => ordersOf(numbers.filter((one) => one !== first)).map((rest) => [first, ...rest]));
}

/** The chance that exactly these come first, one after the other. */
function chanceOfOrder(numbers: readonly number[], chances: readonly number[]): number {
  let [chance, left] = [1, 1];
  for (const number of numbers) {
    chance *= chances[number - 1]! / left;
    left -= chances[number - 1]!;
  }
  return chance;
}

function chanceToBeAmong(number: number, places: number, chances: readonly number[]): number {
  const others = chances.map((_chance, index) => index + 1).filter((one) => one !== number);
  const after = (before: readonly number[]): number =>
    chanceOfOrder([...before, number], chances) +
    (before.length + 1 < places
      ? others.filter((one) => !before.includes(one)).reduce((sum, one) => sum + after([...before, one]), 0)
      : 0);
  return after([]);
}
