import { afterRenderEffect, Directive, ElementRef, inject, input } from '@angular/core';

/** Scrolls a row of links, so that the one of the page is in sight, with others on both sides. */
@Directive({ selector: '[kqShowCurrent]' })
export class ShowCurrentDirective {
  readonly current = input.required<unknown>({ alias: 'kqShowCurrent' });

  constructor() {
    const row = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    afterRenderEffect({
      mixedReadWrite: () => {
        this.current();
        const link = row.querySelector<HTMLElement>('[aria-current]');
        if (!link) return;
        const [whole, own] = [row.getBoundingClientRect(), link.getBoundingClientRect()];
        row.scrollLeft += own.left + own.width / 2 - whole.left - whole.width / 2;
      },
    });
  }
}
