import { Directive, effect, inject, input, signal } from '@angular/core';
import { Timers } from '../../core/browser/timers';

/** Most answers are there by then. */
const PATIENCE = 100;

/**
 * Marks what belongs to the customer's choice before: to be seen until the answer is there, but not to be used.
 * Closing it makes the browser look at all that it holds, so that waits until the tap is answered.
 */
@Directive({
  selector: '[kqOutdated]',
  host: { '[attr.aria-busy]': 'kqOutdated() || null', '[attr.inert]': "isClosed() ? '' : null" },
})
export class OutdatedDirective {
  readonly kqOutdated = input.required<boolean>();
  protected readonly isClosed = signal(false);

  constructor() {
    const timers = inject(Timers);
    effect((onCleanup) => {
      if (!this.kqOutdated()) return;
      const wait = timers.after(PATIENCE).subscribe(() => this.isClosed.set(true));
      onCleanup(() => {
        wait.unsubscribe();
        this.isClosed.set(false);
      });
    });
  }
}
