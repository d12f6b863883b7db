import { Component, computed, input, signal } from '@angular/core';
import { I18nPipe } from '../../../core/translations/transforms/i18n.pipe';
import type { BetSystem } from '../../../core/wire/placed-bet';
import { BetSystemComponent } from '../../../placed-bets/bet-system.component';

const FIRST_LINES = 3;

/** The picks of a won bet. Whoever wants to see all of them sees all of the next bet's too. */
@Component({
  selector: 'kq-won-bet-lines',
  imports: [BetSystemComponent, I18nPipe],
  template: `
    <kq-bet-system hideSection [betSystem]="shown()" />
    @if (bet().betLines.length > firstLines) {
      <button type="button" class="link tap" [attr.aria-expanded]="isShowingAll()" (click)="toggleAllBetlines()">
        {{ (isShowingAll() ? 'GENERIC.SHOW.LESS' : 'GENERIC.SHOW.MORE') | i18n }}
      </button>
    }
  `,
  styles: `
    @layer components {
      :host {
        display: block;
        padding-inline: var(--space-4);
        text-align: start;
      }
    }
  `,
})
export class WonBetLinesComponent {
  readonly bet = input.required<BetSystem>();
  protected readonly firstLines = FIRST_LINES;
  protected readonly isShowingAll = signal(false);
  protected readonly shown = computed(() => {
    const bet = this.bet();
    return this.isShowingAll() ? bet : { ...bet, betLines: bet.betLines.slice(0, FIRST_LINES) };
  });

  protected toggleAllBetlines(): void {
    this.isShowingAll.update((all) => !all);
  }
}
