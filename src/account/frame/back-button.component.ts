import { Component } from '@angular/core';
import { I18nPipe } from '../../core/translations/transforms/i18n.pipe';

/** Leads from a form back to the page that it stands in for. Its clicks are those of the element. */
@Component({
  selector: 'kq-back-button',
  imports: [I18nPipe],
  template: `
    <button type="button" class="btn small">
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
export class BackButtonComponent {}
