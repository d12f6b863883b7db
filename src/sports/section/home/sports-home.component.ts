import { Component, inject } from '@angular/core';
import { BetSlipService } from '../../../bet-slip/bet-slip.service';
import { createEventBetLine } from '../../../bet-slip/model/event-line';
import { EventsService } from '../../../core/catalogue/events.service';
import { followEvents } from '../../../core/live/follow-events';
import { loadData } from '../../../core/loading/load-data';
import { loadPages } from '../../../core/loading/load-pages';
import { OddsFormatPipe } from '../../../core/translations/transforms/number.pipes';
import type { Event, EventBetType, EventBetTypeItem } from '../../../core/wire/catalogue';
import { BetCategoryType } from '../../../core/wire/enumerations';
import { LoadStateComponent } from '../../../shared/widgets/load-state/load-state.component';

@Component({
  selector: 'kq-sports-home',
  imports: [LoadStateComponent, OddsFormatPipe],
  template: `
    @for (list of [live, next]; track list) {
      @for (event of list.value(); track event.id) {
        @if (event.eventBetTypes[0]; as market) {
          <p>
            {{ event.homeTeamName }} - {{ event.awayTeamName }}
            @for (item of market.eventBetTypeItems; track item.id) {
              <button
                type="button"
                class="btn"
                [attr.aria-pressed]="slip.selectedItems().has(item.id)"
                (click)="pick($any(event), market, item)"
              >
                {{ item.shortName }} {{ item.odds | oddsFormat }}
              </button>
            }
          </p>
        }
      }
      <kq-load-state [of]="list" />
    }
  `,
})
export class SportsHomeComponent {
  private readonly events = inject(EventsService);
  protected readonly slip = inject(BetSlipService);
  protected readonly live = loadData({ id: 'sports-live', load: () => this.events.getLiveSportsEvents() });
  protected readonly next = loadPages({
    id: 'sports-next',
    load: (_, page) => this.events.getNextSportsEvents({ page }),
  });
  constructor() {
    followEvents(this.live, 'sports-live');
    followEvents(this.next, 'sports-next');
  }
  protected pick(event: Event, market: EventBetType, item: EventBetTypeItem): void {
    this.slip.toggleBetLine(createEventBetLine(event, market, item, BetCategoryType.SportsFixedOdds));
  }
}
