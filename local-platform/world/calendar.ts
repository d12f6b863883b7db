import { type League, LEAGUES, type Team } from './sports.ts';

export const MINUTE = 60_000;
export const HOUR = 60 * MINUTE;
export const DAY = 24 * HOUR;
const WEEK = 7 * DAY;

/** A Sunday. Weeks are counted from here, so that ids stay short. */
const FIRST_WEEK = Date.UTC(2025, 0, 5);
const MOST_A_WEEK = 5000;
const MOST_WEEKS = 6;

/** So many matches are in play at any time. */
const FEWEST_LIVE = 21;
const FEWEST_SPORTS = 6;
const STEP = 15 * MINUTE;
/** Between the starts of two matches of a team. */
const REST = 9 * HOUR;

export interface Fixture {
  id: number;
  league: League;
  /** Expected start. */
  start: number;
  home: Team;
  away: Team;
}
type Match = Omit<Fixture, 'id'>;

/** The fixtures of every week, the same whenever they are asked for. */
export class Calendar {
  private readonly weeks = new Map<number, Fixture[]>();

  /** Those that start in this time, in order. */
  between(from: number, to: number): Fixture[] {
    const found: Fixture[] = [];
    for (let week = weekOf(from); week <= weekOf(to); week++) {
      found.push(...this.week(week).filter(({ start }) => start >= from && start < to));
    }
    return found;
  }

  /** A fixture that starts in this time. */
  find(id: number, from: number, to: number): Fixture | undefined {
    const week = Math.floor(id / MOST_A_WEEK);
    if (week < weekOf(from) || week > weekOf(to)) return undefined;
    return this.week(week).find(({ id: own, start }) => own === id && start >= from && start < to);
  }

  private week(week: number): Fixture[] {
    let fixtures = this.weeks.get(week);
    if (!fixtures) {
      fixtures = planWeek(week);
      this.weeks.set(week, fixtures);
      if (this.weeks.size > MOST_WEEKS) this.weeks.delete(this.weeks.keys().next().value!);
    }
    return fixtures;
  }
}

function weekOf(time: number): number {
  return Math.floor((time - FIRST_WEEK) / WEEK);
}

function planWeek(week: number): Fixture[] {
  // A Saturday evening may end in the next week.
  const planned = [week - 1, week, week + 1].flatMap(roundsOf).sort(byStart);
  const matches = [...planned.filter(({ start }) => weekOf(start) === week), ...extraMatches(week, planned)];
  const fixtures = matches.map((match, index) => ({ id: week * MOST_A_WEEK + index + 1, ...match }));
  return fixtures.sort(byStart);
}

function byStart(one: Match, other: Match): number {
  return one.start - other.start;
}

/** Each league plays one round on each of its days. */
function roundsOf(week: number): Match[] {
  return LEAGUES.flatMap((league) =>
    league.days.flatMap((day, index) =>
      pairsOf(league.teams, week * league.days.length + index).map(([home, away], place) => {
        const start = FIRST_WEEK + week * WEEK + day * DAY + league.times[place % league.times.length]! * MINUTE;
        return { league, start, home, away };
      }),
    ),
  );
}

/** Everybody meets everybody: the first stays in place, the others move on by one each round. */
function pairsOf(teams: Team[], round: number): [Team, Team][] {
  const [first, ...others] = teams;
  const turn = round % others.length;
  const circle = [first!, ...others.slice(turn), ...others.slice(0, turn)];
  return circle.slice(0, circle.length / 2).map((team, index) => {
    const opponent = circle[circle.length - 1 - index]!;
    return (round + index) % 2 ? [opponent, team] : [team, opponent];
  });
}

/**
 * The calendar leaves hours with few matches. There rested teams play once more, each time in the league that has been
 * asked least.
 */
function extraMatches(week: number, planned: Match[]): Match[] {
  const begin = FIRST_WEEK + week * WEEK;
  const engaged = new Map<Team, number[]>(LEAGUES.flatMap(({ teams }) => teams.map((team) => [team, []])));
  const engage = ({ home, away, start }: Match): void => {
    for (const team of [home, away]) engaged.get(team)!.push(start);
  };
  planned.forEach(engage);

  const leagues = LEAGUES.filter((league) => !league.isCup && shortest(league) >= HOUR).map((league) => ({
    league,
    asked: 0,
  }));
  const extra: Match[] = [];
  let live: Match[] = [];
  for (let start = begin, next = 0; start < begin + WEEK; start += STEP) {
    while (planned[next]!.start <= start) live.push(planned[next++]!);
    live = live.filter((match) => match.start + shortest(match.league) >= start + STEP);
    // The weeks before and after are planned by themselves: around midnight they ask other teams.
    const half = start < begin + 4 * HOUR ? [0] : start >= begin + WEEK - 4 * HOUR ? [1] : [0, 1];
    const rested = ({ teams }: League): Team[] =>
      teams.filter(
        (team, index) =>
          half.includes(index % 2) && engaged.get(team)!.every((other) => Math.abs(other - start) >= REST),
      );
    while (live.length < FEWEST_LIVE) {
      const sports = new Set(live.map(({ league }) => league.sport));
      const isWelcome = ({ sport }: League): boolean => sports.size >= FEWEST_SPORTS || !sports.has(sport);
      leagues.sort((one, other) => one.asked - other.asked);
      const ready = leagues.filter(({ league }) => isWelcome(league)).find(({ league }) => rested(league).length > 1);
      if (!ready) break;
      const [home, away] = rested(ready.league) as [Team, Team];
      const match = { league: ready.league, start, home, away };
      ready.asked += 1 / ready.league.teams.length;
      engage(match);
      extra.push(match);
      live.push(match);
    }
  }
  return extra;
}

/** The least time that a match of a league takes. */
export function shortest({ sport, phases }: League): number {
  const { set, bestOf, model } = sport;
  const needed = bestOf ? Math.ceil(bestOf / 2) : Infinity;
  const quickest = set && model.kind === 'sets' ? set.to / model.perSet : 1;
  let periods = 0;
  let minutes = 0;
  for (const [detail, , wall] of phases) {
    if (periods === needed) break;
    if (detail.startsWith('Period')) periods++;
    minutes += detail.startsWith('Period') ? wall * quickest : wall;
  }
  return minutes * MINUTE;
}
