import { afterNextRender, Directive, DOCUMENT, ElementRef, inject } from '@angular/core';
import { Timers } from '../../core/browser/timers';

/**
 * Keeps what a customer has typed into a field of the server's page before the application took it over:
 * the form's first value would wipe it out.
 */
@Directive({
  selector:
    'input:not([type=checkbox]):not([type=radio]):not([type=file]):not([type=hidden]):not([type=range]), textarea',
})
export class EarlyTextDirective {
  constructor() {
    const field = inject<ElementRef<HTMLInputElement | HTMLTextAreaElement>>(ElementRef).nativeElement;
    const document = inject(DOCUMENT);
    const timers = inject(Timers);
    const typed = field.value;
    if (!typed || typed === field.defaultValue) return;
    // Some forms write their first value one turn after the first render.
    afterNextRender(() =>
      timers.nextTurn().subscribe(() => {
        field.value = typed;
        field.dispatchEvent(new Event('input', { bubbles: true }));
        if (document.activeElement !== field) field.dispatchEvent(new Event('change', { bubbles: true }));
      }),
    );
  }
}
