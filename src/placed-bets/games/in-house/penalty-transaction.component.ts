import { Component, computed, input } from '@angular/core';
import { I18nPipe } from '../../../core/translations/transforms/i18n.pipe';
import type { InstantGameHistoryEntry } from '../../../core/wire/account-history';
import { CurrencyComponent } from '../../../shared/widgets/currency/currency.component';
import { GameCardComponent } from '../game-card.component';
import { numbersOf, readRound } from '../read-round';
import { PenaltyResultComponent } from '../results/penalty-result.component';

const BALLS = 5;

/** A penalty card: the values of its balls, and the gain on it. */
@Component({
  selector: 'kq-penalty-transaction',
  imports: [CurrencyComponent, GameCardComponent, I18nPipe, PenaltyResultComponent],
  template: `
    <kq-game-card [transaction]="transaction()">
      @if (balls().length) {
        <p>
          {{ 'INSTANT-GAMES.PENALTY.DRAWS' | i18n }}:
          @for (ball of balls(); track $index) {
            {{ $first ? '' : '-' }} <kq-currency [value]="ball" />
          }
        </p>
      }
      <kq-penalty-result [result]="transaction().result" />
    </kq-game-card>
  `,
})
export class PenaltyTransactionComponent {
  readonly transaction = input.required<InstantGameHistoryEntry>();
  protected readonly balls = computed(() =>
    numbersOf(readRound<{ selectionResult: number[] }>(this.transaction().result)?.selectionResult).slice(0, BALLS),
  );
}
