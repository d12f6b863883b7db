import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, input } from '@angular/core';
import { I18nPipe } from '../../../core/translations/transforms/i18n.pipe';
import type { InstantGameHistoryEntry } from '../../../core/wire/account-history';
import { GameCardComponent } from '../game-card.component';
import { GameStakesComponent } from '../game-stakes.component';
import { numbersOf, readRound } from '../read-round';
import { RouletteResultComponent } from '../results/roulette-result.component';
import { SpinAndWinResultComponent } from '../results/spin-and-win-result.component';
import { ArcheoRoundComponent } from './archeo-round.component';
import { StepsRoundComponent } from './steps-round.component';

/** A round at the studio's. What it shows depends on the game. */
@Component({
  selector: 'kq-insa-games-transaction',
  imports: [
    ArcheoRoundComponent,
    GameCardComponent,
    GameStakesComponent,
    I18nPipe,
    NgTemplateOutlet,
    RouletteResultComponent,
    SpinAndWinResultComponent,
    StepsRoundComponent,
  ],
  templateUrl: './insa-games-transaction.component.html',
  styleUrl: './insa-games-transaction.component.css',
})
export class InsaGamesTransactionComponent {
  readonly transaction = input.required<InstantGameHistoryEntry>();
  protected readonly textKey = computed(() => `INSTANT-GAMES.NAME.${this.transaction().instantGameName.toUpperCase()}`);

  protected readonly drawn = computed(() => {
    const { result, selection } = this.transaction();
    const picked = numbersOf(readRound<{ numbers: number[] }>(selection)?.numbers);
    const drawn = numbersOf(readRound<{ winningItems: number[] }>(result)?.winningItems);
    return drawn.map((number) => ({ number, isWinning: picked.includes(number) }));
  });

  /** The values of the balls; behind them stands the most that could be won. */
  protected readonly balls = computed(() => {
    const { result, earning } = this.transaction();
    const amounts = numbersOf(readRound<{ selectionResult: number[] }>(result)?.selectionResult);
    const balls = amounts.slice(0, -1).map((number) => ({ number, isWinning: number === earning }));
    return { balls, most: amounts[5] };
  });
}
