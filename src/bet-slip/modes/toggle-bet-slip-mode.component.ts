import { Component, computed, input, output } from '@angular/core';
import { I18nPipe } from '../../core/translations/transforms/i18n.pipe';
import { BetSlipMode } from '../model/bet-slip-mode';

const NAMES: readonly (readonly [BetSlipMode, string])[] = [
  [BetSlipMode.Simple, 'BETSLIP.SIMPLE_MODE'],
  [BetSlipMode.Multiple, 'BETSLIP.MULTIPLE_MODE'],
  [BetSlipMode.Systems, 'BETSLIP.SYSTEM_MODE'],
];

/** Chooses how the picks are bet. */
@Component({
  selector: 'kq-toggle-bet-slip-mode',
  imports: [I18nPipe],
  host: { class: 'slip-modes', role: 'group' },
  template: `
    @for (one of offered(); track one[0]) {
      <button
        type="button"
        [attr.aria-pressed]="one[0] === mode()"
        (click)="one[0] !== mode() && modeChange.emit(one[0])"
      >
        {{ one[1] | i18n }}
      </button>
    }
  `,
})
export class ToggleBetSlipModeComponent {
  readonly mode = input.required<BetSlipMode>();
  readonly availableBetSlipMode = input.required<readonly BetSlipMode[]>();
  readonly modeChange = output<BetSlipMode>();

  protected readonly offered = computed(() =>
    NAMES.filter(([mode]) => mode === BetSlipMode.Simple || this.availableBetSlipMode().includes(mode)),
  );
}
