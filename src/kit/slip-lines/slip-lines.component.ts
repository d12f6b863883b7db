import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { BetSlipService } from '../../bet-slip/bet-slip.service';
import { BetSlipHostComponent } from '../../bet-slip/host/bet-slip-host.component';
import { BetCategoryType, InstantGameMode, InstantGameName } from '../../core/wire/enumerations';
import { EXAMPLE_LINES } from './example-lines';

/** The bet slip with lines of one kind, which the address names. */
@Component({
  selector: 'kq-slip-lines',
  imports: [BetSlipHostComponent],
  template: `
    <main class="layout">
      <h1>Lines of the bet slip</h1>
      <kq-bet-slip-host />
    </main>
  `,
  styles: `
    .layout {
      display: grid;
      gap: var(--gutter);
      padding: var(--gutter) var(--gutter) var(--end-room);
    }
    @media (min-width: 1024px) {
      .layout {
        grid-template-columns: minmax(0, 1fr) var(--slip-width);
      }
    }
  `,
})
export class SlipLinesComponent {
  constructor() {
    const slip = inject(BetSlipService);
    const kind = inject(ActivatedRoute).snapshot.paramMap.get('kind') ?? '';
    if (kind === 'games') {
      slip.changeCurrentBetCategory(BetCategoryType.InstantGame);
      slip.clear();
      const round = { betSlipObject: {}, gameMode: InstantGameMode.Real, stake: 10 };
      slip.createInstantGameTransaction({
        ...round,
        instantGame: InstantGameName.Roulette,
        multipliers: [1, 2, 5],
        multiplier: 2,
      });
      return;
    }
    const lines = EXAMPLE_LINES[kind] ?? [];
    slip.changeCurrentBetCategory(lines[0]?.betCategoryType ?? BetCategoryType.SportsFixedOdds);
    slip.clear();
    for (const line of lines) slip.addBetLine(line);
  }
}
