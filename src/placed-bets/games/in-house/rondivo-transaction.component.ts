import { Component, input } from '@angular/core';
import type { InstantGameHistoryEntry } from '../../../core/wire/account-history';
import { GameCardComponent } from '../game-card.component';

/** A round of the instruments' reel, of which only the amounts are known. */
@Component({
  selector: 'kq-rondivo-transaction',
  imports: [GameCardComponent],
  template: ` <kq-game-card [transaction]="transaction()" /> `,
})
export class RondivoTransactionComponent {
  readonly transaction = input.required<InstantGameHistoryEntry>();
}
