import { Component, inject } from '@angular/core';
import { I18nPipe } from '../../../core/translations/transforms/i18n.pipe';
import { FreeBetIconComponent } from '../../../shared/widgets/free-bet-icon/free-bet-icon.component';
import { FreeBetGainService } from './free-bet-gain.service';

/** The notice of free bets won, under the balance. Once acknowledged it fades, and four icons rise from it. */
@Component({
  selector: 'kq-free-bet-gain',
  imports: [I18nPipe, FreeBetIconComponent],
  host: { role: 'status', '[class.close]': 'gain.closePopup()', '[class.shown]': 'gain.freeBetsWon() > 0' },
  template: `
    @if (gain.freeBetsWon() > 0) {
      <b>+&nbsp;{{ gain.freeBetsWon() }}</b>
      <span><kq-free-bet-icon /> {{ 'ACCOUNT.FREE_BETS' | i18n }}</span>
      <button type="button" class="btn primary small" [disabled]="gain.closePopup()" (click)="gain.updateFreeBalance()">
        {{ 'ACCOUNT.FREE_BETS.OK' | i18n }}
      </button>
      @if (gain.closePopup()) {
        @for (arc of arcs; track arc) {
          <kq-free-bet-icon class="freebets-icons {{ arc }}" aria-hidden="true" />
        }
      }
    }
  `,
  styleUrl: './free-bet-gain.component.css',
})
export class FreeBetGainComponent {
  protected readonly gain = inject(FreeBetGainService);
  protected readonly arcs = ['arc1', 'arc2', 'arc3', 'arc4'];
}
