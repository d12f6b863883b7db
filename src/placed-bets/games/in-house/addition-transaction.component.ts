import { Component, input } from '@angular/core';
import type { InstantGameHistoryEntry } from '../../../core/wire/account-history';
import { GameCardComponent } from '../game-card.component';
import { AdditionResultComponent } from '../results/addition-result.component';

@Component({
  selector: 'kq-addition-transaction',
  imports: [AdditionResultComponent, GameCardComponent],
  template: `
    <kq-game-card isBrief [transaction]="transaction()">
      <kq-addition-result [result]="transaction().result" />
    </kq-game-card>
  `,
})
export class AdditionTransactionComponent {
  readonly transaction = input.required<InstantGameHistoryEntry>();
}
