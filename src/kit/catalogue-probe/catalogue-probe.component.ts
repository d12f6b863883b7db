import { Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { EventCategoriesService, RootCategory } from '../../core/catalogue/event-categories.service';
import { EventsService } from '../../core/catalogue/events.service';
import { OperatorConfigurationToken } from '../../core/configuration/tokens';
import { followEvents } from '../../core/live/follow-events';
import { loadData } from '../../core/loading/load-data';
import { loadPages } from '../../core/loading/load-pages';
import { I18nService } from '../../core/translations/i18n.service';
import { OddsFormatPipe } from '../../core/translations/transforms/number.pipes';
import { LoadStateComponent } from '../../shared/widgets/load-state/load-state.component';

/** The catalogue and its live data as they come, without any section's look. "sport" in the address chooses one. */
@Component({
  selector: 'kq-catalogue-probe',
  imports: [LoadStateComponent, OddsFormatPipe],
  template: `
    <h1>Catalogue</h1>
    @for (language of languages; track language) {
      <button type="button" class="chip" (click)="speak(language)">{{ language }}</button>
    }
    <h2 id="sports">Sports</h2>
    <ul aria-labelledby="sports">
      @for (sport of sports.value(); track sport.id) {
        <li>{{ sport.name }}</li>
      }
    </ul>
    <h2 id="live">In play</h2>
    <ul aria-labelledby="live">
      @for (event of live.value(); track event.id) {
        <li>
          {{ event.homeTeamName }} - {{ event.awayTeamName }}: {{ event.homeTeamScore }} - {{ event.awayTeamScore }}
          @for (item of event.eventBetTypes[0]?.eventBetTypeItems; track item.id) {
            <b>{{ item.odds | oddsFormat }} </b>
          }
        </li>
      }
    </ul>
    <kq-load-state [of]="live" />
    <h2 id="next">To come {{ sport()?.name }}</h2>
    <ul aria-labelledby="next">
      @for (event of next.value(); track event.id) {
        <li>{{ event.id }} {{ event.homeTeamName }} - {{ event.awayTeamName }}</li>
      }
    </ul>
    <kq-load-state [of]="next" />
  `,
})
export class CatalogueProbeComponent {
  private readonly events = inject(EventsService);
  private readonly categories = inject(EventCategoriesService);
  private readonly i18n = inject(I18nService);
  private readonly query = toSignal(inject(ActivatedRoute).queryParamMap);
  private readonly sportId = computed(() => Number(this.query()?.get('sport')) || null);

  protected readonly languages = inject(OperatorConfigurationToken).localization.languages;
  protected readonly sports = loadData({
    id: 'probe-sports',
    load: () => this.categories.getEntryPointsForRootEventCategory(RootCategory.Sports),
  });
  protected readonly sport = computed(() => this.sports.value()?.find(({ id }) => id === this.sportId()));
  protected readonly live = loadData({ id: 'probe-live', load: () => this.events.getLiveSportsEvents() });
  protected readonly next = loadPages({
    id: 'probe-next',
    request: this.sportId,
    load: (entryPointId, page) => this.events.getNextSportsEvents({ page, entryPointId }),
  });

  constructor() {
    followEvents(this.live, 'probe');
  }

  protected speak(language: string): void {
    this.i18n.setLanguage(language).subscribe();
  }
}
