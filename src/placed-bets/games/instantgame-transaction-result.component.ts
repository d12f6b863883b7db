import { Component, input } from '@angular/core';
import type { InstantGameHistoryEntry } from '../../core/wire/account-history';
import { AdditionTransactionComponent } from './in-house/addition-transaction.component';
import { AmberhornTransactionComponent } from './in-house/amber-horn-transaction.component';
import { PenaltyTransactionComponent } from './in-house/penalty-transaction.component';
import { RondivoTransactionComponent } from './in-house/rondivo-transaction.component';
import { RouletteTransactionComponent } from './in-house/roulette-transaction.component';
import { SpinAndWinTransactionComponent } from './in-house/spin-and-win-transaction.component';
import { EmGameTransactionComponent } from './studio/em-game-transaction.component';
import { InsaGamesTransactionComponent } from './studio/insa-games-transaction.component';

/** A round on the card of its game. */
@Component({
  selector: 'kq-instantgame-transaction-result',
  imports: [
    AdditionTransactionComponent,
    AmberhornTransactionComponent,
    EmGameTransactionComponent,
    InsaGamesTransactionComponent,
    PenaltyTransactionComponent,
    RondivoTransactionComponent,
    RouletteTransactionComponent,
    SpinAndWinTransactionComponent,
  ],
  template: `
    @switch (transaction().provider) {
      @case ('Internal') {
        @switch (transaction().instantGameName) {
          @case ('Roulette') {
            <kq-roulette-transaction [transaction]="transaction()" />
          }
          @case ('SpinAndWin') {
            <kq-spin-and-win-transaction [transaction]="transaction()" />
          }
          @case ('Addition') {
            <kq-addition-transaction [transaction]="transaction()" />
          }
          @case ('Penalty') {
            <kq-penalty-transaction [transaction]="transaction()" />
          }
          @case ('Amberhorn') {
            <kq-amber-horn-transaction [transaction]="transaction()" />
          }
          @case ('Rondivo') {
            <kq-rondivo-transaction [transaction]="transaction()" />
          }
        }
      }
      @case ('EveryMatrix') {
        <kq-em-game-transaction [transaction]="transaction()" />
      }
      @default {
        <kq-insa-games-transaction [transaction]="transaction()" />
      }
    }
  `,
})
export class InstantGameTransactionResultComponent {
  readonly transaction = input.required<InstantGameHistoryEntry>();
}
