import { Component, computed, input } from '@angular/core';
import { I18nPipe } from '../../core/translations/transforms/i18n.pipe';
import type { BetLineStateType, BetState } from '../../core/wire/enumerations';

const ICONS: Partial<Record<BetLineStateType | BetState, string>> = {
  Lost: 'kq-thumb-down',
  Won: 'kq-won',
  WonPaid: 'kq-won',
  Refunded: 'kq-refunded',
  RefundedPaid: 'kq-refunded',
};

/** The state of one pick, as a sign that is also read aloud. */
@Component({
  selector: 'kq-betstate-icon',
  imports: [I18nPipe],
  template: `
    <span role="img" [attr.aria-label]="'BETSTATE.' + state() | i18n">
      <i class="icon {{ icon() }}" aria-hidden="true"></i>
    </span>
  `,
  styleUrls: ['./state-colour.css', './betstate-icon.component.css'],
  host: { '[class]': 'state().toLowerCase()' },
})
export class BetstateIconComponent {
  readonly state = input.required<BetLineStateType | BetState>();
  protected readonly icon = computed(() => ICONS[this.state()] ?? 'kq-chrono');
}
