import type { Random } from '../world/random.ts';

/** What a round came to. */
export interface Outcome {
  /** As the page that plays it reads it. */
  result: Record<string, unknown>;
  /** As the history keeps it, where that is more or less. */
  kept?: Record<string, unknown>;
  /** The stake included. */
  earning: number;
  /** The win can be staked once more. */
  isOffered?: boolean;
}

export type Selection = Readonly<Record<string, number>>;

/** A game that the platform runs itself: it draws a number by the chances, and all that is shown follows from that. */
export interface OwnGame {
  /** On what money can be laid. */
  cases: readonly string[];
  draw(random: Random): number;
  play(drawn: number, selection: Selection, random: Random): Outcome;
}

/** What became of the amount on each case, as the history shows it. */
export function bets(selection: Selection, wins: (placed: number) => boolean) {
  return Object.entries(selection).map(([placed, stake]) => ({
    number: Number(placed),
    stake,
    state: wins(Number(placed)) ? 'Won' : 'Lost',
  }));
}
