import { Component, input } from '@angular/core';
import { KqDatePipe, KqLongTimePipe } from '../../core/translations/transforms/date.pipes';
import { I18nPipe } from '../../core/translations/transforms/i18n.pipe';

/** When and through whom something was placed, and the reference that customers quote. */
@Component({
  selector: 'kq-placed-at',
  imports: [I18nPipe, KqDatePipe, KqLongTimePipe],
  template: `
    {{ date() | kqDate }} - {{ date() | kqLongTime }} | {{ 'ACCOUNT.MY_BETS.REF' | i18n }}&nbsp;{{ reference() }}
    @if (partner(); as partner) {
      | {{ 'COMMON.VIA' | i18n }} {{ partner }}
    }
  `,
  styles: `
    @layer components {
      :host {
        display: block;
        font-size: var(--text-xs);
        color: var(--text-muted);
        margin-block-start: 0.125rem;
      }
    }
  `,
})
export class PlacedAtComponent {
  readonly date = input.required<string>();
  readonly reference = input.required<number>();
  readonly partner = input<string>();
}
