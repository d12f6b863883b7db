import { computed, inject, type Signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';

/** The league that the address names: its entry point. Call it where a class's fields begin. */
export function leagueOfPage(): Signal<number> {
  const address = toSignal(inject(ActivatedRoute).paramMap, { requireSync: true });
  return computed(() => Number(address().get('eventCategoryId')));
}
