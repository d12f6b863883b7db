import { Directive, type OnDestroy } from '@angular/core';
import { Subject } from 'rxjs';

/** Base of views whose subscriptions end on `destroy$`. Views without a reload use `takeUntilDestroyed` instead. */
@Directive()
export abstract class DestroyableComponent implements OnDestroy {
  protected readonly destroy$ = new Subject<true>();

  /** Ends what runs now; new subscriptions can be tied to the signal afterwards. */
  refreshDestroySubject(): void {
    this.destroy$.next(true);
  }

  ngOnDestroy(): void {
    this.destroy$.next(true);
    this.destroy$.complete();
  }
}
