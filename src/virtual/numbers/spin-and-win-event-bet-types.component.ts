import { booleanAttribute, Component, input, output } from '@angular/core';
import type { Event, EventBetTypeItem } from '../../core/wire/catalogue';
import { MarketButtonsComponent } from '../../sports/catalogue/odds-button/market-buttons.component';
import { VirtualEventHeadComponent } from '../event/virtual-event-head.component';

/** A round of the wheel in a list, with the prices of its main market. */
@Component({
  selector: 'kq-spin-and-win-event-bet-types',
  imports: [MarketButtonsComponent, VirtualEventHeadComponent],
  template: `
    <kq-virtual-event-head [event]="event()" [isFirst]="isFirst()" />
    @if (event().eventBetTypes[0]; as market) {
      <div class="items" [kqMarketButtons]="market" (picked)="betSelectionChanged.emit($event)"></div>
    }
  `,
  styles: `
    @layer components {
      :host {
        display: grid;
        gap: 0.5rem;
      }
      .items {
        display: grid;
        grid-template-columns: repeat(var(--cols), minmax(0, 1fr));
        gap: 0.25rem;
      }
      @media (max-width: 359px) {
        .items {
          --odds-padding: 0.375rem;
        }
      }
      @media (min-width: 700px) {
        :host {
          grid-template-columns: minmax(0, 1fr) minmax(0, 20rem);
          align-items: center;
        }
      }
    }
  `,
})
export class SpinAndWinEventBetTypesComponent {
  readonly event = input.required<Event>();
  readonly isFirst = input(false, { transform: booleanAttribute });
  readonly betSelectionChanged = output<EventBetTypeItem>();
}
