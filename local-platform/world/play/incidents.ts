import { pickByWeight, poisson, type Random } from '../random.ts';
import type { Sport } from '../sports.ts';
import { MINUTE } from '../time.ts';
import { type Incident, isPeriod, type Phase, type Side, SIDES } from './course.ts';
import { elapsed, momentIn } from './match-clock.ts';

/** A score that counts. */
export interface Happening {
  at: number;
  period: number;
  side: Side;
  points: number;
}

/** Who scored, and who was booked or sent off: those play no further part. */
export function incidentsOf(
  phases: Phase[],
  happenings: Happening[],
  sport: Sport,
  squads: (readonly string[])[],
  random: Random,
): Incident[] {
  const periods = phases.filter(isPeriod);
  const shown = (['yellow', 'red'] as const).flatMap((colour) =>
    (sport.cards?.[colour] ?? []).flatMap((mean, period) =>
      Array.from({ length: poisson(random, mean) }, () => ({
        at: momentIn(periods[period]!, random()),
        kind: colour === 'red' ? ('Red' as const) : ('Yellow' as const),
        side: SIDES[Math.floor(random() * 2)]!,
      })),
    ),
  );
  const goals = happenings
    .filter(({ period }) => periods[period]!.clock)
    .map(({ at, side }) => ({ at, side, kind: 'Goal' as const }));
  const booked = new Set<string>();
  const sentOff = new Set<string>();
  return [...goals, ...shown]
    .sort((one, other) => one.at - other.at)
    .map(({ at, side, kind }): Incident => {
      const squad = squads[side]!;
      const weights = squad.map((name, place) => {
        if (sentOff.has(side + name)) return 0;
        return kind === 'Goal' ? sport.scorers![place]! : Number(place < 11);
      });
      const player = squad[pickByWeight(random, weights)]!;
      const isSecond = kind === 'Yellow' && booked.has(side + player);
      if (kind === 'Red' || isSecond) sentOff.add(side + player);
      if (kind === 'Yellow') booked.add(side + player);
      const { clock } = phases.find((phase) => at < phase.to)!;
      const minute = Math.floor((clock!.begins + Math.min(elapsed(clock!, at), clock!.length)) / MINUTE);
      return { at, side, kind: isSecond ? 'YellowRed' : kind, minute: Math.max(1, minute), player };
    });
}
