import { DOCUMENT, inject } from '@angular/core';
import { fromEvent, map, type Observable, startWith, switchMap, take } from 'rxjs';
import { Timers } from '../../core/browser/timers';

/**
 * News stand above the page, and a page in use must not move. When their time is over, only their room is left, which
 * goes with the next scroll, in which everything moves.
 */
export function newsEnd(): (time: number) => Observable<'over' | 'gone'> {
  const timers = inject(Timers);
  const scrolls = fromEvent(inject(DOCUMENT), 'scroll', { passive: true }).pipe(take(1));
  return (time) =>
    timers.after(time).pipe(
      switchMap(() =>
        scrolls.pipe(
          map(() => 'gone' as const),
          startWith('over' as const),
        ),
      ),
    );
}
