import { computed, linkedSignal, type Signal } from '@angular/core';
import type { Loaded } from '../../../core/loading/load-data';

/** What a list shows while the customer waits for another choice. */
export interface LastShown<T> {
  readonly value: Signal<T | undefined>;
  /** It belongs to the choice before: to be seen, so that the page keeps its height, but not to bet on. */
  readonly isOld: Signal<boolean>;
}

/** The last answer, until the next one is there or has failed. */
export function lastShown<T>(loaded: Loaded<T>): LastShown<T> {
  const last = linkedSignal<T | undefined, T | undefined>({
    source: loaded.value,
    computation: (value, before) => value ?? before?.value,
  });
  const isOld = computed(() => loaded.value() === undefined && last() !== undefined && !loaded.error());
  return { value: computed(() => (isOld() ? last() : loaded.value())), isOld };
}
