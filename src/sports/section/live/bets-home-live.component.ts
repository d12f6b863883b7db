import { booleanAttribute, Component, computed, inject, input, linkedSignal, signal } from '@angular/core';
import { forkJoin, map } from 'rxjs';
import { EventCategoriesService } from '../../../core/catalogue/event-categories.service';
import { EventsService } from '../../../core/catalogue/events.service';
import { followEvents } from '../../../core/live/follow-events';
import { loadData } from '../../../core/loading/load-data';
import { I18nPipe } from '../../../core/translations/transforms/i18n.pipe';
import type { Event } from '../../../core/wire/catalogue';
import { EventCategoriesComponent } from '../../../shared/widgets/event-categories/event-categories.component';
import { InlineSvgComponent } from '../../../shared/widgets/inline-svg/inline-svg.component';
import { LoadStateComponent } from '../../../shared/widgets/load-state/load-state.component';
import { PicksService } from '../../catalogue/picks.service';
import { withMarket } from '../lists/with-market';
import { IncomingLiveEventWithEventBetTypeComponent } from './incoming-live-event-with-event-bet-type.component';
import { LiveEventWithEventBetTypeItemComponent } from './live-event-with-event-bet-type-item.component';
import { liveGroups, liveTabs } from './live-groups';

/** What is played now, by competition, and what will be played live. */
@Component({
  selector: 'kq-bets-home-live',
  imports: [
    EventCategoriesComponent,
    I18nPipe,
    IncomingLiveEventWithEventBetTypeComponent,
    InlineSvgComponent,
    LiveEventWithEventBetTypeItemComponent,
    LoadStateComponent,
  ],
  templateUrl: './bets-home-live.component.html',
  styleUrl: './bets-home-live.component.css',
  host: { '[class.card]': '!isHomePage()' },
})
export class BetsHomeLiveComponent {
  private readonly categories = inject(EventCategoriesService);
  private readonly catalogue = inject(EventsService);
  protected readonly picks = inject(PicksService);

  /** Stands in a tab of the start page, which has a heading of its own. */
  readonly isHomePage = input(false, { transform: booleanAttribute });
  /** Null shows all sports. */
  protected readonly sport = signal<number | null>(null);

  private readonly sports = loadData({ id: 'live-sports', load: () => this.categories.getEntryPoints() });
  /** Both lists in one: a match that starts leaves one for the other. */
  protected readonly lists = loadData({
    id: 'live-events',
    request: () => ({ sport: this.sport() }),
    load: ({ sport }) =>
      forkJoin([
        this.catalogue.getLiveSportsEvents().pipe(map((events) => ({ events }))),
        this.catalogue
          .getNextSportsEvents({ entryPointId: sport, willBeLive: true, length: null })
          .pipe(map(({ result }) => ({ events: withMarket(result) }))),
      ]),
  });
  /** The live matches of all sports stay while the customer changes from one to another. */
  private readonly live = linkedSignal<readonly Event[] | undefined, readonly Event[] | undefined>({
    source: () => this.lists.value()?.[0].events,
    computation: (events, before) => events ?? before?.value,
  });
  protected readonly tabs = computed(() => liveTabs(this.sports.value() ?? [], this.live() ?? []));
  protected readonly groups = computed(() => {
    const [events, sport] = [this.live(), this.sport()];
    return events && liveGroups(events).filter(({ entryPointId }) => sport === null || entryPointId === sport);
  });
  protected readonly next = computed(() => this.lists.value()?.[1].events);

  constructor() {
    followEvents(this.lists, 'live-events');
  }
}
