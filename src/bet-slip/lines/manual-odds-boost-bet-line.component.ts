import { Component, input, output } from '@angular/core';
import { I18nPipe } from '../../core/translations/transforms/i18n.pipe';
import { EntrypointIconComponent } from '../../shared/widgets/entrypoint-icon/entrypoint-icon.component';
import type { StakeValue } from '../model/amounts';
import type { BetLine } from '../model/bet-line';
import { ClosedLineComponent } from './closed-line.component';
import { LineStakeComponent } from './line-stake.component';
import { RemoveLineComponent } from './remove-line.component';

/** An offer of the operator, which may be tied to a match. */
@Component({
  selector: 'kq-manual-odds-boost-bet-line',
  imports: [ClosedLineComponent, EntrypointIconComponent, I18nPipe, LineStakeComponent, RemoveLineComponent],
  template: `
    <span class="node"><i class="icon kq-megaphone" aria-hidden="true"></i></span>
    <div class="slip-text">
      <p class="slip-event">{{ 'MANUALODDSBOOSTS.OPERATOR_NAME' | i18n }}</p>
      <p class="slip-pick">{{ betLine().manualOddsBoost?.name }}</p>
      <kq-closed-line [betLine]="betLine()" />
    </div>
    @if (betLine().manualOddsBoost; as offer) {
      @if (offer.entryPointId && offer.homeTeamName) {
        <div class="boosted">
          <kq-entrypoint-icon [entryPointId]="offer.entryPointId" />
          <p class="slip-event">{{ offer.homeTeamName }} - {{ offer.awayTeamName }}</p>
        </div>
      }
    }
    <kq-line-stake
      [betLine]="betLine()"
      [amount]="amount()"
      [acceptOddChange]="acceptOddChange()"
      (amountChange)="amountChange.emit($event)"
    />
    <kq-remove-line [betLine]="betLine()" (remove)="remove.emit()" />
  `,
  styleUrl: './boosted-line.css',
})
export class ManualOddsBoostBetLineComponent {
  readonly betLine = input.required<BetLine>();
  readonly amount = input.required<StakeValue>();
  readonly acceptOddChange = input(false);
  readonly amountChange = output<number>();
  readonly remove = output();
}
