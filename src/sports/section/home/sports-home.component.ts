import { Component, inject } from '@angular/core';
import { EventsService } from '../../../core/catalogue/events.service';
import { KioskToken } from '../../../core/configuration/tokens';
import { followEvents } from '../../../core/live/follow-events';
import { loadData } from '../../../core/loading/load-data';
import { loadPages } from '../../../core/loading/load-pages';
import { I18nPipe } from '../../../core/translations/transforms/i18n.pipe';
import { AnchorComponent } from '../../../shared/templates/anchor.component';
import { ErrorComponent } from '../../../shared/widgets/error/error.component';
import { LoadStateComponent } from '../../../shared/widgets/load-state/load-state.component';
import { LiveEventTimeComponent } from '../../catalogue/clock/live-event-time.component';
import { EventWithEventBetTypeComponent } from '../../catalogue/event-row/event-with-event-bet-type.component';
import { PicksService } from '../../catalogue/picks.service';

/** What is played now, and what comes next, with the main market of each match. */
@Component({
  selector: 'kq-sports-home',
  imports: [
    AnchorComponent,
    ErrorComponent,
    EventWithEventBetTypeComponent,
    I18nPipe,
    LiveEventTimeComponent,
    LoadStateComponent,
  ],
  templateUrl: './sports-home.component.html',
  styleUrl: './sports-home.component.css',
})
export class SportsHomeComponent {
  private readonly events = inject(EventsService);
  protected readonly isKiosk = inject(KioskToken);
  protected readonly picks = inject(PicksService);

  protected readonly live = loadData({ id: 'sports-live', load: () => this.events.getLiveSportsEvents() });
  protected readonly next = loadPages({
    id: 'sports-next',
    load: (_, page) => this.events.getNextSportsEvents({ page }),
  });

  constructor() {
    followEvents(this.live, 'sports-live');
    followEvents(this.next, 'sports-next');
  }
}
