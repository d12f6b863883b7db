import { readId } from '../sport/sport-filters';

/** The event's id, alone or behind the names of the teams: "kingsmere-port-aster-m511954". */
export function eventIdOf(segment: string | null): number | null {
  return readId(/-m(\d+)$/.exec(segment ?? '')?.[1] ?? segment);
}
