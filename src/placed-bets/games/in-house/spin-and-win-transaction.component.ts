import { Component, input } from '@angular/core';
import type { InstantGameHistoryEntry } from '../../../core/wire/account-history';
import { GameCardComponent } from '../game-card.component';
import { GameStakesComponent } from '../game-stakes.component';
import { SpinAndWinResultComponent } from '../results/spin-and-win-result.component';

/** A round of the wheel of multipliers. */
@Component({
  selector: 'kq-spin-and-win-transaction',
  imports: [GameCardComponent, GameStakesComponent, SpinAndWinResultComponent],
  template: `
    <kq-game-card [transaction]="transaction()">
      <kq-game-stakes [result]="transaction().result" />
      <kq-spin-and-win-result [result]="transaction().result" />
    </kq-game-card>
  `,
})
export class SpinAndWinTransactionComponent {
  readonly transaction = input.required<InstantGameHistoryEntry>();
}
