import { afterRenderEffect, Directive, ElementRef, inject, input } from '@angular/core';

/** Scrolls a row of links or choices, so that the current one is in sight, with others on both sides. */
@Directive({ selector: '[kqShowCurrent]' })
export class ShowCurrentDirective {
  readonly current = input.required<unknown>({ alias: 'kqShowCurrent' });

  constructor() {
    const row = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    afterRenderEffect({
      mixedReadWrite: () => {
        this.current();
        const chosen = row.querySelector('[aria-current], .selected');
        if (!chosen) return;
        const [whole, own] = [row.getBoundingClientRect(), chosen.getBoundingClientRect()];
        row.scrollLeft += own.left + own.width / 2 - whole.left - whole.width / 2;
      },
    });
  }
}
