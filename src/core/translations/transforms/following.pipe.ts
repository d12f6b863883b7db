import { ChangeDetectorRef, Directive, inject, type OnDestroy } from '@angular/core';
import { type Observable, Subscription } from 'rxjs';

/** Base of the transforms that show the latest text of a stream, and show it anew whenever the stream emits. */
@Directive()
export abstract class FollowingPipe implements OnDestroy {
  private readonly view = inject(ChangeDetectorRef);
  private running = new Subscription();
  private source: unknown = NOTHING;
  private text = '';

  ngOnDestroy(): void {
    this.running.unsubscribe();
  }

  /** The text of the stream that `open` gives; it is opened once for each value, not at each check. */
  protected follow(value: unknown, open: () => Observable<string>): string {
    if (value !== this.source) {
      this.source = value;
      this.running.unsubscribe();
      this.running = open().subscribe((text) => {
        this.text = text;
        this.view.markForCheck();
      });
    }
    return this.text;
  }
}

/** Differs from every value that a template can give. */
const NOTHING = Symbol('nothing');
