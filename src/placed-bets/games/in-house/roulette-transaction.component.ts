import { Component, input } from '@angular/core';
import type { InstantGameHistoryEntry } from '../../../core/wire/account-history';
import { GameCardComponent } from '../game-card.component';
import { GameStakesComponent } from '../game-stakes.component';
import { RouletteResultComponent } from '../results/roulette-result.component';

@Component({
  selector: 'kq-roulette-transaction',
  imports: [GameCardComponent, GameStakesComponent, RouletteResultComponent],
  template: `
    <kq-game-card [transaction]="transaction()">
      <kq-game-stakes isRoulette [result]="transaction().result" />
      <kq-roulette-result [result]="transaction().result" />
    </kq-game-card>
  `,
})
export class RouletteTransactionComponent {
  readonly transaction = input.required<InstantGameHistoryEntry>();
}
