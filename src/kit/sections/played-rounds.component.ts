import { Component } from '@angular/core';
import type { InstantGameHistoryEntry } from '../../core/wire/account-history';
import { InstantGameTransactionResultComponent } from '../../placed-bets/games/instantgame-transaction-result.component';
import { playedRound } from '../../placed-bets/testing/records';

type Round = [string, string, InstantGameHistoryEntry['state'], object?, object?];

const HOUSE = 'Internal';
const STUDIO = 'InsaGames';
const pick = { action: 'Pick' };
const rounds: Round[] = [
  [
    HOUSE,
    'Roulette',
    'Won',
    {
      number: 7,
      color: 'Red',
      selectionResult: [
        { number: 14, stake: 5, state: 'Won' },
        { number: 0, stake: 1 },
      ],
    },
  ],
  [
    HOUSE,
    'SpinAndWin',
    'Lost',
    {
      number: 40,
      selectionResult: [
        { number: 4, stake: 2 },
        { number: 20, stake: 1 },
      ],
    },
  ],
  [HOUSE, 'Penalty', 'Won', { selectionResult: [1, 4, 10, 2, 4, 4] }],
  [HOUSE, 'Addition', 'Lost', { numbers: [3, 7, 12] }],
  [HOUSE, 'Rondivo', 'Pending'],
  [HOUSE, 'Amberhorn', 'Lost', { winningAnimals: ['Elk', 'Owl'], animals: ['Fox', 'Owl'] }],
  ['EveryMatrix', 'Golden Orchard', 'Refunded'],
  [STUDIO, 'RouletteFr', 'Won', { number: 9, color: 1, selectionResult: [{ selection: 13, stake: 1, state: 'Won' }] }],
  [STUDIO, 'Keno', 'Won', { winningItems: [3, 9, 20, 41, 66] }, { numbers: [9, 20, 41] }],
  [STUDIO, 'LostPyramid', 'Lost', { selection: [1, 3, 2] }, { pickNumber: 2, multiplier: 3 }],
  [STUDIO, 'LostPyramid', 'Won', { selection: [1, 3] }, { multiplier: 3 }],
  [STUDIO, 'LuckyDolphin', 'Won', { selection: [2, 1] }, { multiplier: 2.5 }],
  [STUDIO, 'LuckyDolphin', 'Lost', { selection: [2, 1] }, { pickNumber: 4 }],
  [STUDIO, 'SpinAndWin', 'Won', { number: 5, selectionResult: [{ number: 5, stake: 1 }] }],
  [STUDIO, 'Penalty', 'Won', { selectionResult: [1, 2, 5, 1, 3, 10] }],
  [STUDIO, 'DiamondRush', 'Lost', { selection: [pick, pick, pick] }, { minesNumber: 3 }],
  [STUDIO, 'PenaltyShoot', 'Won', { selection: [pick, pick, { action: 'CashOut' }] }, { difficulty: 'Medium' }],
  [STUDIO, 'PenaltyShoot', 'Lost', { selection: [pick, pick] }, { difficulty: 'Hard' }],
  [STUDIO, 'A new game', 'Won', { number: 8, color: 2 }],
];

/** A round of every game. */
@Component({
  selector: 'kq-kit-played-rounds',
  imports: [InstantGameTransactionResultComponent],
  template: `
    <h2>Rounds of games</h2>
    @for (round of rounds; track round.id) {
      <kq-instantgame-transaction-result [transaction]="round" />
    }
  `,
  styles: `
    :host {
      background: none;
    }
  `,
  host: { class: 'wide' },
})
export class KitPlayedRoundsComponent {
  protected readonly rounds = rounds.map(([provider, instantGameName, state, result, selection], id) =>
    playedRound({
      id,
      provider,
      instantGameName,
      state,
      earning: state === 'Won' || state === 'Refunded' ? 5 : 0,
      result: result && JSON.stringify(result),
      selection: JSON.stringify(selection ?? {}),
    }),
  );
}
