import { Component, input } from '@angular/core';
import type { InstantGameHistoryEntry } from '../../../core/wire/account-history';
import { GameCardComponent } from '../game-card.component';

/** A round at the aggregator's, whose games have no texts here: they go by their own names. */
@Component({
  selector: 'kq-em-game-transaction',
  imports: [GameCardComponent],
  template: `<kq-game-card [transaction]="transaction()" [name]="transaction().instantGameName.toUpperCase()" />`,
})
export class EmGameTransactionComponent {
  readonly transaction = input.required<InstantGameHistoryEntry>();
}
