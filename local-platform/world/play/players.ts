import { pick, randomFrom } from '../random.ts';
import type { Sport, Team } from '../sports.ts';
import { inLanguage } from '../text.ts';

const INITIALS = 'ABCDEFGHIJKLMNOPRSTVWY';
const SQUAD = 14;
const squads = new WeakMap<Team, readonly string[]>();

/** The squad of a club: as written, or an initial and a family name of its country for each place. */
export function playersOf(team: Team, sport: Sport): readonly string[] {
  let squad = squads.get(team);
  if (!squad) {
    const name = inLanguage(team.name, 'en');
    squad = sport.squads?.[name] ?? invent(name, sport.names?.[team.names ?? ''] ?? []);
    squads.set(team, squad);
  }
  return squad;
}

function invent(club: string, familyNames: readonly string[]): string[] {
  const random = randomFrom(...Array.from(club, (letter) => letter.charCodeAt(0)));
  const squad = new Set<string>();
  while (familyNames.length && squad.size < SQUAD) {
    squad.add(`${pick(random, Array.from(INITIALS))}. ${pick(random, familyNames)}`);
  }
  return [...squad];
}
