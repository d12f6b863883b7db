import { computed, linkedSignal, type Signal } from '@angular/core';
import type { Loaded } from '../../../core/loading/load-data';

export interface StandingList<T> {
  /** What the page shows: the present answer, or the one before until it is there. */
  readonly rows: Signal<T | undefined>;
  /** What is shown answers an older choice: it must not be bet on. */
  readonly isOld: Signal<boolean>;
}

/**
 * Another market or filter leaves the list where it is until its own answer comes, so that the page does not move.
 * `place` says what belongs together: for another place, the old list goes at once.
 */
export function standingList<T>(loaded: Loaded<T>, place: () => string): StandingList<T> {
  const rows = linkedSignal<{ place: string; value: T | undefined; hasFailed: boolean }, T | undefined>({
    source: () => ({ place: place(), value: loaded.value(), hasFailed: !!loaded.error() }),
    computation: (now, before) =>
      now.value ?? (before?.source.place === now.place && !now.hasFailed ? before.value : undefined),
  });
  return { rows, isOld: computed(() => rows() !== undefined && loaded.value() === undefined) };
}
