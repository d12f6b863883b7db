import type { InstantGameState } from '../../core/wire/enumerations';

/** What a player staked on one case of a board. */
export interface StakedCase {
  readonly number?: number;
  /** The studio's word for `number`. */
  readonly selection?: number;
  readonly stake?: number;
  readonly state?: InstantGameState;
}

/**
 * Reads what a game has written about a round. Null when it is missing or is no record: the card then shows the rest.
 * Each game has shapes of its own, so every field may be absent.
 */
export function readRound<Round extends object>(text: string | null | undefined): Partial<Round> | null {
  try {
    const value: unknown = JSON.parse(text ?? '');
    return isRecord(value) ? (value as Partial<Round>) : null;
  } catch {
    return null;
  }
}

/** The records of a list; none when there is no list. */
export function recordsOf<Item extends object>(list: readonly Item[] | undefined): Item[] {
  return Array.isArray(list) ? (list as readonly Item[]).filter(isRecord) : [];
}

/** The numbers of a list; none when there is no list. */
export function numbersOf(list: readonly number[] | undefined): number[] {
  return Array.isArray(list) ? (list as readonly number[]).filter((one) => typeof one === 'number') : [];
}

function isRecord(value: unknown): boolean {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}
