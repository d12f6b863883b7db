import { Location } from '@angular/common';
import { DestroyRef, inject, Injectable } from '@angular/core';
import { type Observable, of, Subject, switchMap, take } from 'rxjs';
import { Timers } from '../../core/browser/timers';

/** Makes the browser's own "back" a step back within a page, which it would leave with all that was typed. */
@Injectable()
export class StepBack {
  private readonly location = inject(Location);
  private readonly timers = inject(Timers);
  private readonly steps = new Subject<void>();
  private isOffered = false;

  readonly taken: Observable<void> = this.steps.asObservable();

  constructor() {
    const moves = this.location.subscribe(() => {
      this.isOffered = false;
      this.steps.next();
    });
    inject(DestroyRef).onDestroy(() => moves.unsubscribe());
  }

  offer(): void {
    // The same address once more: the router takes no notice.
    if (!this.isOffered) this.location.go(this.location.path());
    this.isOffered = true;
  }

  /** Emits when "back" leaves the page again, and the router has seen that nothing has changed: another page may come. */
  withdraw(): Observable<void> {
    if (!this.isOffered) return of(undefined);
    this.location.back();
    return this.taken.pipe(
      take(1),
      switchMap(() => this.timers.nextTurn()),
    );
  }
}
