import { afterNextRender, Component, type ElementRef, inject, Injector, viewChild } from '@angular/core';
import { I18nPipe } from '../../core/translations/transforms/i18n.pipe';

/**
 * Leads from a form back to the page whose place it has taken. Its clicks are those of the element. The form begins
 * with it, so it comes into sight, and the keyboard goes on from here.
 */
@Component({
  selector: 'kq-back-button',
  imports: [I18nPipe],
  template: `
    <button #button type="button" class="btn small leads-back">
      <i class="icon kq-arrow-left" aria-hidden="true"></i>{{ 'ACCOUNT.BACK' | i18n }}
    </button>
  `,
  styles: `
    @layer components {
      :host {
        justify-self: start;
      }
    }
  `,
})
export class BackButtonComponent {
  private readonly injector = inject(Injector);
  private readonly button = viewChild.required<ElementRef<HTMLElement>>('button');

  constructor() {
    this.begin();
  }

  /** For the next part of the same form as well. */
  begin(): void {
    const begin = () => {
      const button = this.button().nativeElement;
      button.scrollIntoView({ block: 'center' });
      button.focus({ preventScroll: true });
    };
    afterNextRender({ read: begin }, { injector: this.injector });
  }
}
