import { Component, computed, effect, inject, input, numberAttribute, output } from '@angular/core';
import { RouterLink } from '@angular/router';
import { map } from 'rxjs';
import { EventsService } from '../../core/catalogue/events.service';
import { createUuid } from '../../core/browser/create-uuid';
import { UrlConfiguration } from '../../core/configuration/url-configuration';
import { followBoosts } from '../../core/live/follow-boosts';
import { loadData } from '../../core/loading/load-data';
import { KqLongDatePipe, KqTimePipe } from '../../core/translations/transforms/date.pipes';
import { OddsFormatPipe } from '../../core/translations/transforms/number.pipes';
import type { OddsBoost } from '../../core/wire/catalogue';
import { cssPicture } from '../css-picture';

const DEFAULT = 'Default';

/** One boost, with its odds before and after. Leads to the page of all boosts. */
@Component({
  selector: 'kq-odds-boost-template',
  imports: [KqLongDatePipe, KqTimePipe, OddsFormatPipe, RouterLink],
  template: `
    <a
      class="odds-boost"
      routerLink="/sports/odds-boosts"
      [class.default-bg-color]="isDefault()"
      [style.background-image]="picture()"
    >
      @if (boost(); as boost) {
        <span class="odds-boost-content" [class.default-bg]="isDefault()" [style.background-image]="defaultPicture()">
          <span class="title">{{ boost.name }}</span>
          <span class="odds">
            <s>{{ boost.initialFixedOdds | oddsFormat }}</s>
            <i class="icon kq-lightning" aria-hidden="true"></i>
            <b>{{ boost.fixedOdds | oddsFormat }}</b>
          </span>
          <span class="date">
            {{ nextEventDate() | kqTime }} <span class="dash">-</span> {{ nextEventDate() | kqLongDate }}
          </span>
          @for (detail of boost.details; track detail.eventBetTypeItem.id) {
            <span class="detail">
              {{ detail.event.homeTeamName }} - {{ detail.event.awayTeamName }}
              <span class="item">{{ detail.eventBetType.name }}&nbsp;: {{ detail.eventBetTypeItem.shortName }}</span>
            </span>
          }
        </span>
      }
    </a>
  `,
  styleUrl: './odds-boost-template.component.css',
})
export class OddsBoostTemplateComponent {
  private readonly catalogue = inject(EventsService);
  private readonly settings = inject(UrlConfiguration);

  readonly oddsBoostId = input.required({ transform: numberAttribute });
  /** The address of a picture, or "Default" for the application's own. */
  readonly backgroundUrl = input<string>();
  /** The boost is not offered any more. */
  readonly error = output<true>();

  private readonly found = loadData<readonly OddsBoost[], number>({
    id: 'boost-banner',
    request: this.oddsBoostId,
    load: (id) => this.catalogue.getOddsBoost(id).pipe(map((boost) => (boost ? [boost] : []))),
  });
  protected readonly boost = computed(() => this.found.value()?.[0]);
  protected readonly isDefault = computed(() => this.backgroundUrl() === DEFAULT);
  protected readonly picture = computed(() => (this.isDefault() ? null : cssPicture(this.backgroundUrl())));
  protected readonly defaultPicture = computed(() =>
    this.isDefault() ? cssPicture(this.settings.oddsBoostDefaultBackgroundUrl) : null,
  );
  protected readonly nextEventDate = computed(() => {
    const starts = this.boost()?.details.map(({ event }) => Date.parse(event.expectedStart)) ?? [];
    return starts.length ? new Date(Math.min(...starts)) : null;
  });

  constructor() {
    followBoosts(this.found, `banner-${createUuid()}`);
    effect(() => {
      if (this.found.value() ? !this.boost() : this.found.error()) this.error.emit(true);
    });
  }
}
