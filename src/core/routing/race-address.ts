import type { HorseRaceSummary } from '../wire/catalogue';

type Place = Pick<HorseRaceSummary, 'meeting' | 'number' | 'expectedStart'>;

/** The path of a race's page: R3C5 is the fifth race of the third meeting. */
export function raceLink({ meeting, number }: Pick<Place, 'meeting' | 'number'>): string[] {
  return ['/horseracing/race', `R${meeting.number}C${number}`];
}

/** Without its day the page would show today's race of the same number. Days are told by their date in UTC. */
export function raceQuery(
  { expectedStart }: Pick<Place, 'expectedStart'>,
  betTypeId?: number,
): Record<string, unknown> {
  const date = expectedStart.toISOString().slice(0, 10);
  return betTypeId === undefined ? { date } : { betTypeId, date };
}
