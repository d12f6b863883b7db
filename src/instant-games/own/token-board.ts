import { computed, effect, signal, untracked } from '@angular/core';
import { addAmounts } from '../../core/money/smallest-units';

export interface LaidToken {
  readonly place: number;
  readonly value: number;
}

/** The tokens on a board, in the order in which they were laid. */
export class TokenBoard {
  private readonly most: () => number;
  private readonly laid = signal<readonly LaidToken[]>([]);
  private last: readonly LaidToken[] = [];

  readonly stake = computed(() => addAmounts(...this.laid().map(({ value }) => value)));
  /** The amount on each case that has one. */
  readonly selection = computed(() => {
    const amounts: Record<number, number> = {};
    for (const { place, value } of this.laid()) amounts[place] = addAmounts(amounts[place] ?? 0, value);
    return amounts;
  });

  /** `most` is what the whole board may hold at the moment. */
  constructor(most: () => number) {
    this.most = most;
  }

  /** The tokens on a case, the first one first. */
  stackOn(place: number): readonly LaidToken[] {
    return this.laid().filter((token) => token.place === place);
  }

  /** A token above the most is left out. */
  lay(place: number, value: number): void {
    if (addAmounts(this.stake(), value) <= this.most()) this.laid.update((laid) => [...laid, { place, value }]);
  }

  takeBack(): void {
    this.laid.update((laid) => laid.slice(0, -1));
  }

  clear(): void {
    this.laid.set([]);
  }

  /** Remembers what is played now, for `replay`. */
  keep(): void {
    this.last = this.laid();
  }

  /** Lays the tokens of the last round again, as far as they are still allowed. */
  replay(): void {
    this.clear();
    for (const { place, value } of this.last) this.lay(place, value);
  }
}

interface Player {
  isLoggedIn(): boolean;
  isPlaying(): boolean;
  balance(): number;
  configuration(): { maxAmount?: number } | undefined;
}

/** What a board may hold: visitors play with what they like. */
export function mostOf(player: Player): number {
  if (!player.isLoggedIn()) return Infinity;
  return Math.min(player.balance(), player.configuration()?.maxAmount || Infinity);
}

/** What was laid as a visitor may be more than the customer has. */
export function clearAtLogin(player: Player, board: TokenBoard): void {
  effect(() => {
    if (player.isLoggedIn() && !untracked(() => player.isPlaying())) board.clear();
  });
}
