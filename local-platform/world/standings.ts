import type { Score } from './play/course.ts';

export interface Row<Team> {
  team: Team;
  played: number;
  won: number;
  drawn: number;
  lost: number;
  scored: number;
  conceded: number;
  points: number;
}

const FOR_A_WIN = 3;

/** The table of a league after these results, the best team first. */
export function standings<Team>(results: readonly { home: Team; away: Team; score: Score }[]): Row<Team>[] {
  const rows = new Map<Team, Row<Team>>();
  const add = (team: Team, scored: number, conceded: number): void => {
    const row = rows.get(team) ?? { team, played: 0, won: 0, drawn: 0, lost: 0, scored: 0, conceded: 0, points: 0 };
    row.played++;
    row[scored > conceded ? 'won' : scored < conceded ? 'lost' : 'drawn']++;
    row.scored += scored;
    row.conceded += conceded;
    row.points = FOR_A_WIN * row.won + row.drawn;
    rows.set(team, row);
  };
  for (const { home, away, score } of results) {
    add(home, ...score);
    add(away, score[1], score[0]);
  }
  return [...rows.values()].sort(
    (one, other) =>
      other.points - one.points ||
      other.scored - other.conceded - (one.scored - one.conceded) ||
      other.scored - one.scored,
  );
}
