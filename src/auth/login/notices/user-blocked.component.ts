import { Component, input } from '@angular/core';
import { KqTimePipe } from '../../../core/translations/transforms/date.pipes';
import { I18nPipe } from '../../../core/translations/transforms/i18n.pipe';

/** The account is blocked, for good or until a time of the day. */
@Component({
  selector: 'kq-user-blocked',
  imports: [I18nPipe, KqTimePipe],
  host: { class: 'plain' },
  template: `
    <i class="icon kq-warning" aria-hidden="true"></i>
    @if (endRestrictionDate(); as end) {
      <p>{{ 'LOGIN.USERBLOCKEDWITHDURATION' | i18n: (end | kqTime) }}</p>
    } @else {
      <p>{{ 'LOGIN.USERBLOCKED' | i18n }}</p>
    }
  `,
})
export class UserBlockedComponent {
  readonly endRestrictionDate = input<string>();
}
