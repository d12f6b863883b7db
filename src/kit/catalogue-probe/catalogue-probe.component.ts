import { Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { concatMap, map, type Observable, startWith, Subject, switchMap } from 'rxjs';
import { EventCategoriesService, RootCategory } from '../../core/catalogue/event-categories.service';
import type { PagedResult } from '../../core/catalogue/event-records';
import { EventsService } from '../../core/catalogue/events.service';
import { OperatorConfigurationToken } from '../../core/configuration/tokens';
import { I18nService } from '../../core/translations/i18n.service';
import { OddsFormatPipe } from '../../core/translations/transforms/number.pipes';
import type { Event } from '../../core/wire/catalogue';
import { LiveBoard } from './live-board';

/** The catalogue and its live data as they come, without any section's look. "sport" in the address chooses one. */
@Component({
  selector: 'kq-catalogue-probe',
  imports: [OddsFormatPipe],
  template: `
    <h1>Catalogue</h1>
    @for (language of languages; track language) {
      <button type="button" class="chip" (click)="speak(language)">{{ language }}</button>
    }
    <h2 id="sports">Sports</h2>
    <ul aria-labelledby="sports">
      @for (sport of sports(); track sport.id) {
        <li>{{ sport.name }}</li>
      }
    </ul>
    <h2 id="live">In play</h2>
    <output aria-label="Changes received">{{ board.changes() }}</output>
    <ul aria-labelledby="live">
      @for (event of board.events(); track event.id) {
        <li>
          {{ event.homeTeamName }} - {{ event.awayTeamName }}: {{ event.homeTeamScore }} - {{ event.awayTeamScore }}
          @for (item of event.eventBetTypes[0]?.eventBetTypeItems; track item.id) {
            <b>{{ item.odds | oddsFormat }} </b>
          }
        </li>
      }
    </ul>
    <h2 id="next">To come {{ sport()?.name }}</h2>
    <ul aria-labelledby="next">
      @for (event of next(); track event.id) {
        <li>{{ event.id }} {{ event.homeTeamName }} - {{ event.awayTeamName }}</li>
      }
    </ul>
    @if (hasMore()) {
      <button type="button" class="btn" (click)="load()">More</button>
    }
  `,
})
export class CatalogueProbeComponent {
  private readonly catalogue = inject(EventsService);
  private readonly categories = inject(EventCategoriesService);
  private readonly i18n = inject(I18nService);
  private readonly entryPointId = Number(inject(ActivatedRoute).snapshot.queryParamMap.get('sport')) || null;
  private readonly more = new Subject<void>();

  protected readonly languages = inject(OperatorConfigurationToken).localization.languages;
  protected readonly board = new LiveBoard();
  protected readonly next = signal<readonly Event[]>([]);
  protected readonly hasMore = signal(false);
  protected readonly sports = toSignal(
    this.inEachLanguage(() => this.categories.getEntryPointsForRootEventCategory(RootCategory.Sports)),
  );
  protected readonly sport = toSignal(
    this.inEachLanguage(() => this.categories.getEntryPoints()).pipe(
      map((all) => all.find(({ id }) => id === this.entryPointId)),
    ),
  );

  constructor() {
    this.inEachLanguage(() => this.catalogue.getLiveSportsEvents())
      .pipe(takeUntilDestroyed())
      .subscribe((events) => this.board.show(events));
    this.inEachLanguage(() => this.pages())
      .pipe(takeUntilDestroyed())
      .subscribe(({ result, hasMore, page }) => {
        this.next.update((shown) => (page ? [...shown, ...result] : result));
        this.hasMore.set(hasMore);
      });
  }

  protected speak(language: string): void {
    this.i18n.setLanguage(language).subscribe();
  }

  protected load(): void {
    this.more.next();
  }

  private inEachLanguage<T>(read: () => Observable<T>): Observable<T> {
    return this.i18n.languageChanged$.pipe(switchMap(read));
  }

  private pages(): Observable<PagedResult<Event> & { page: number }> {
    const { entryPointId } = this;
    return this.more.pipe(
      startWith(undefined),
      concatMap((_, page) =>
        this.catalogue.getNextSportsEvents({ page, entryPointId }).pipe(map((answer) => ({ ...answer, page }))),
      ),
    );
  }
}
