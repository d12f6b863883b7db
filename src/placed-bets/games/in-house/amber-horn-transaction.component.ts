import { Component, input } from '@angular/core';
import type { InstantGameHistoryEntry } from '../../../core/wire/account-history';
import { GameCardComponent } from '../game-card.component';
import { AmberhornResultComponent } from '../results/amber-horn-result.component';

/** A draw of animals. */
@Component({
  selector: 'kq-amber-horn-transaction',
  imports: [AmberhornResultComponent, GameCardComponent],
  template: `
    <kq-game-card isBrief [transaction]="transaction()">
      <kq-amber-horn-result [result]="transaction().result" />
    </kq-game-card>
  `,
})
export class AmberhornTransactionComponent {
  readonly transaction = input.required<InstantGameHistoryEntry>();
}
