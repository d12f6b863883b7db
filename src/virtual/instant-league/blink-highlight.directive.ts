import { DestroyRef, Directive, effect, ElementRef, inject, input } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Timers } from '../../core/browser/timers';

const BLINKING = 1500;

/** Lets an element blink when its value changes, but not when it first gets one. */
@Directive({ selector: '[kqBlinkHighlight]' })
export class BlinkHighlightDirective {
  readonly kqBlinkHighlight = input.required<unknown>();

  constructor() {
    const { classList } = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const timers = inject(Timers);
    const destroyed = inject(DestroyRef);
    let before: unknown;
    effect(() => {
      const value = this.kqBlinkHighlight();
      const isChanged = before !== undefined && value !== before;
      before = value;
      if (!isChanged) return;
      classList.add('blinking');
      timers
        .after(BLINKING)
        .pipe(takeUntilDestroyed(destroyed))
        .subscribe(() => classList.remove('blinking'));
    });
  }
}
