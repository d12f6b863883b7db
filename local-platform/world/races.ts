import type {
  HorseRaceEvent,
  HorseRaceEventBetType,
  HorseRaceRunner,
  MeetingResults,
  RunnerInformations,
} from '../../src/core/wire/catalogue.ts';
import type { HorseRacingRaceCategoryType } from '../../src/core/wire/enumerations.ts';
import { readData } from './data.ts';
import { draw, pick, pickByWeight, randomFrom } from './random.ts';
import { minutesOf } from './sports.ts';
import { inLanguage, type Language, type Text } from './text.ts';
import { DAY, MINUTE } from './time.ts';

type Horse = readonly [name: string, sex: 'M' | 'F' | 'H', age: number, rating: number];
interface Course {
  name: string;
  flag: string;
  hand: string;
  days: readonly number[];
  first: string;
  every: number;
  races: number;
  tracks: readonly { category: HorseRacingRaceCategoryType; ground: string; distances: readonly number[] }[];
}

interface Pool {
  id: number;
  name: Text;
  base: number;
  takeout: number;
}

const DATA = readData<{
  courses: readonly Course[];
  disciplines: readonly { category: string; kind: 'flat' | 'trot' | 'jump' }[];
  horses: Record<string, readonly Horse[]>;
  jockeys: readonly string[];
  trainers: readonly string[];
  owners: readonly (readonly [string, ...string[]])[];
  genders: Record<string, { wire: string }>;
  raceNames: Record<string, readonly string[]>;
  conditions: readonly Text[];
  grounds: Record<string, Text>;
  hands: Record<string, Text>;
  pools: readonly Pool[];
  form: { sample: readonly string[] };
  model: { spread: number };
}>('racing');

const MEETINGS = 3;
const FIELD = [9, 14] as const;
const HORSE_RACING = 11;
/** Win and place; one race a day has the great five too. */
const POOLS = [1, 2];
export const GREAT_FIVE = 14;
const GREAT_RACE = 4;
/** Ids say the day, the meeting and the race. */
const FIRST_ID = 1_000_000_000;
const ENTRY_POINT = 1;
const ARRIVED_AFTER = 5 * MINUTE;

export function racesOf(day: number, now: number, language: Language): HorseRaceEvent<string>[] {
  return meetingsOf(day).flatMap((course, meeting) =>
    Array.from({ length: course.races }, (_one, race) => raceOf(day, course, meeting + 1, race + 1, now, language)),
  );
}

function meetingsOf(day: number): Course[] {
  return DATA.courses.filter(({ days }) => days.includes((day + 4) % 7)).slice(0, MEETINGS);
}

function raceOf(
  day: number,
  course: Course,
  meeting: number,
  race: number,
  now: number,
  language: Language,
): HorseRaceEvent<string> {
  const id = FIRST_ID + day * 1000 + meeting * 100 + race;
  const random = randomFrom(id);
  const start = day * DAY + (minutesOf(course.first) + (race - 1) * course.every) * MINUTE;
  const track = pick(random, course.tracks);
  const { kind } = DATA.disciplines.find(({ category }) => category === track.category)!;
  const field = draw(random, DATA.horses[kind]!, FIELD[0] + Math.floor(random() * (FIELD[1] - FIELD[0] + 1)));
  const distance = pick(random, track.distances);
  const prize = 10_000 + Math.floor(random() * 50) * 1000;
  const weights = field.map(([, , , rating]) => Math.exp(rating / DATA.model.spread));
  const whole = weights.reduce((sum, weight) => sum + weight, 0);
  const arrival = now >= start + ARRIVED_AFTER ? arrivalOf(id, weights) : undefined;
  const places: Record<string, string> = {
    ages: String(Math.min(...field.map(([, , age]) => age))),
    sum: `${prize} €`,
    distance: String(distance),
    ground: inLanguage(DATA.grounds[track.ground]!, language),
    hand: inLanguage(DATA.hands[course.hand]!, language),
    weight: '61',
  };
  return {
    id,
    eventType: 'HorseRace',
    entryPointId: ENTRY_POINT,
    number: race,
    name: pick(random, DATA.raceNames[course.flag === 'fr' ? 'fr' : 'en']!),
    meeting: { number: meeting, name: course.name },
    expectedStart: new Date(start).toISOString(),
    horseRaceState: arrival ? 'DefinitiveArrived' : now < start ? 'InSale' : 'Started',
    category: track.category,
    distance,
    pricesTotal: prize,
    runnersCount: field.length,
    dataSourceId: HORSE_RACING,
    raceConditionDescription: inLanguage(pick(random, DATA.conditions), language).replace(
      /\{(\w+)\}/g,
      (_place, name: string) => places[name]!,
    ),
    runners: field.map(([horseName], index): HorseRaceRunner => ({
      id: id * 100 + index + 1,
      number: index + 1,
      horseName,
      riderName: pick(random, DATA.jockeys),
      horseRecentPerformance: pick(random, DATA.form.sample),
      winnerProbableOdds: Math.round((((1 - DATA.pools[0]!.takeout) * whole) / weights[index]!) * 10) / 10,
      nonRunner: false,
      ...(arrival ? { arrivalPosition: arrival.indexOf(index + 1) + 1 } : {}),
    })),
    eventBetTypes: DATA.pools
      .filter((pool) => POOLS.includes(pool.id) || (pool.id === GREAT_FIVE && meeting === 1 && race === GREAT_RACE))
      .map((pool, index) => poolRecord(id * 10 + index, pool, now < start, language)),
  };
}

/** The numbers of the runners as they arrive: the better one is likelier to come first. */
function arrivalOf(id: number, weights: readonly number[]): number[] {
  const random = randomFrom(id, 1);
  const left = [...weights];
  return weights.map(() => {
    const next = pickByWeight(random, left);
    left[next] = 0;
    return next + 1;
  });
}

function poolRecord(id: number, pool: Pool, isOpen: boolean, language: Language): HorseRaceEventBetType {
  return {
    id,
    betTypeId: pool.id,
    name: inLanguage(pool.name, language),
    betState: isOpen ? 'InSale' : 'Results',
    betCategoryType: 'HorseRacingMutualInternationalPool',
    formulas: [
      { key: 'Unit', quickPickAllowed: true, multiValues: null, allOrdersAllowed: false, replacementAllowed: false },
    ],
    allowedMultipliers: [1, 2, 5, 10],
    flexi: 'None',
    booster: false,
    quickPickAvailable: true,
    baseAmount: pool.base,
    minimumAmountIncrement: pool.base,
    maximumAmount: 500,
    active: true,
    bettingAllowed: isOpen,
  };
}

/** The arrivals of a day, and none of the races still to be run. */
export function resultsOf(day: number, now: number, language: Language): MeetingResults[] {
  const races = racesOf(day, now, language).filter(({ horseRaceState }) => horseRaceState === 'DefinitiveArrived');
  return meetingsOf(day)
    .map(({ name }, index) => ({
      meetingName: name,
      meetingNumber: index + 1,
      horseRaces: races
        .filter(({ meeting }) => meeting.number === index + 1)
        .map(({ id, number, name: raceName, expectedStart, runners }) => ({
          id,
          raceNumber: number,
          raceName,
          expectedStart,
          nonRunners: [],
          arrival: runners
            .map(({ arrivalPosition, number: runner }) => ({ item1: arrivalPosition!, item2: runner }))
            .sort((one, other) => one.item1 - other.item1),
        })),
    }))
    .filter(({ horseRaces }) => horseRaces.length);
}

/** The day of a race, by its id. */
export function dayOfRace(id: number): number {
  return Math.floor((id - FIRST_ID) / 1000);
}

export function runnerRecord(runnerId: number): RunnerInformations | undefined {
  const raceId = Math.floor(runnerId / 100);
  const race = racesOf(dayOfRace(raceId), 0, 'en').find(({ id }) => id === raceId);
  const runner = race?.runners.find(({ id }) => id === runnerId);
  const horse = Object.values(DATA.horses)
    .flat()
    .find(([name]) => name === runner?.horseName);
  if (!horse) return undefined;
  const random = randomFrom(runnerId);
  const [, sex, age] = horse;
  return {
    horseGender: DATA.genders[sex]!.wire,
    horseAge: age,
    blinder: 'None',
    unshod: 'None',
    coach: pick(random, DATA.trainers),
    owner: pick(random, DATA.owners)[0],
  };
}
