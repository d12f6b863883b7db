import { Component, signal } from '@angular/core';
import type { Event, EventBetType, EventBetTypeItem } from '../../core/wire/catalogue';
import { IncomingEventComponent } from '../../sports/catalogue/event-header/incoming-event.component';
import { EventComponent } from '../../sports/catalogue/event-header/event.component';
import { EventWithEventBetTypeComponent } from '../../sports/catalogue/event-row/event-with-event-bet-type.component';
import { SportsEventBetTypesComponent } from '../../sports/catalogue/markets/sports-event-bet-types.component';
import { EventBetTypeItemOddsComponent } from '../../sports/catalogue/odds-button/event-bet-type-item-odds.component';
import {
  EventBetTypeItemComponent,
  SquaredEventBetTypeItemComponent,
} from '../../sports/catalogue/odds-button/event-bet-type-item.component';

const item = (id: number, shortName: string, longName: string, odds: number): EventBetTypeItem => ({
  id,
  shortName,
  longName,
  odds,
  active: true,
  bettingAllowed: true,
  betsDistribution: 1 / odds / 1.1,
});

const market = (id: number, name: string, betTypeGroup: number, ...items: EventBetTypeItem[]): EventBetType =>
  ({
    id,
    betTypeId: id,
    name,
    betTypeGroup,
    active: true,
    bettingAllowed: true,
    eventBetTypeItems: items,
  }) as Partial<EventBetType> as EventBetType;

/** Prices, event rows and markets in every state. */
@Component({
  selector: 'kq-kit-prices',
  imports: [
    EventBetTypeItemComponent,
    EventBetTypeItemOddsComponent,
    EventComponent,
    EventWithEventBetTypeComponent,
    IncomingEventComponent,
    SportsEventBetTypesComponent,
    SquaredEventBetTypeItemComponent,
  ],
  templateUrl: './prices.component.html',
})
export class KitPricesComponent {
  protected readonly odds = signal(2.1);
  protected readonly home = item(1, '1', 'Kingsmere', 1.85);
  protected readonly result = market(
    10001,
    'Match result',
    4,
    this.home,
    item(2, 'X', 'Draw', 3.6),
    item(3, '2', 'Port Aster', 4.2),
  );
  protected readonly closed: EventBetType = { ...this.result, active: false };
  protected readonly markets = [
    this.result,
    market(10010, 'Total goals', 8, item(4, '+2.5', 'Over 2.5', 1.9), item(5, '-2.5', 'Under 2.5', 1.01)),
  ];
  protected readonly event = {
    id: 1,
    entryPointId: 101,
    eventType: 'Match',
    homeTeamName: 'Kingsmere',
    awayTeamName: 'Port Aster',
    categories: ['Premier Division', 'England'],
    categoryPath: '/101/1/2',
    expectedStart: new Date(Date.now() + 3_000_000),
    preEventOrLive: 'PreEvent',
    state: 'Undisputed',
    sourceRef: 'BR-1',
    willBeOfferedLive: true,
    preEventEventBetTypeCount: 128,
    displayId: 4711,
  } as Partial<Event> as Event;
  protected readonly started: Event = { ...this.event, state: 'Started' };

  protected move(by: number): void {
    this.odds.update((odds) => Math.max(odds + by, 0));
  }
}
