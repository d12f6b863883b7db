import { Component, inject } from '@angular/core';
import { KioskToken, OperatorConfigurationToken } from '../../../core/configuration/tokens';
import { TicketStateCheckerMode } from '../../../core/wire/configuration-enumerations';
import { AnchorComponent } from '../../../shared/templates/anchor.component';
import { BetCodeCheckerComponent } from '../checkers/bet-code-checker.component';
import { TicketStateCheckerComponent } from '../checkers/ticket-state-checker.component';
import { TopWinBetsComponent } from '../top-wins/top-win-bets.component';

/** What stands below the bet slip on wide screens. */
@Component({
  selector: 'kq-side-offers',
  imports: [AnchorComponent, BetCodeCheckerComponent, TicketStateCheckerComponent, TopWinBetsComponent],
  template: `
    @if (showsBetCodes) {
      <kq-bet-code-checker class="card" />
    }
    @if (showsTopWins) {
      <kq-top-win-bets class="card" />
    }
    @if (showsTickets) {
      <kq-ticket-state-checker class="card" showResultInPopup />
    }
    @if (!isKiosk) {
      <kq-anchor anchor="sidebar-sport" />
      <kq-anchor anchor="sport-sidebar" multiple />
    }
  `,
  styles: `
    @layer components {
      :host {
        display: grid;
        gap: var(--gutter);
      }
    }
  `,
})
export class SideOffersComponent {
  private readonly operator = inject(OperatorConfigurationToken);
  protected readonly isKiosk = inject(KioskToken);
  protected readonly showsBetCodes = !this.isKiosk && !!this.operator.betCodeConfiguration?.isBetCodeCheckerEnabled;
  protected readonly showsTopWins = !this.isKiosk && !!this.operator.operatorFeatures?.includes('TopWinBets');
  protected readonly showsTickets =
    (this.operator.features?.ticketStateCheckerMode ?? TicketStateCheckerMode.Disabled) !==
    TicketStateCheckerMode.Disabled;
}
