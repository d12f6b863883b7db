import type { EntryPointEvents, Event } from '../../core/wire/catalogue';

/** The category of the draws that anybody can play. */
const DRAWS = 9001;

/** The draws to play, the next one first. */
export function comingDraws(groups: readonly EntryPointEvents[]): Event[] {
  return groups
    .flatMap(({ events }) => events)
    .filter(({ eventCategoryId }) => eventCategoryId === DRAWS)
    .sort((one, other) => one.expectedStart.getTime() - other.expectedStart.getTime());
}
