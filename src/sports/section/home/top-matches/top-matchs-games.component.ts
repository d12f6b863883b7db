import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { RouterLink } from '@angular/router';
import { BetSlipService } from '../../../../bet-slip/bet-slip.service';
import { Timers } from '../../../../core/browser/timers';
import { OperatorConfigurationToken } from '../../../../core/configuration/tokens';
import { followEvents } from '../../../../core/live/follow-events';
import { loadData } from '../../../../core/loading/load-data';
import { KqDatePipe, KqTimePipe } from '../../../../core/translations/transforms/date.pipes';
import { I18nPipe } from '../../../../core/translations/transforms/i18n.pipe';
import { KqEventLinkPipe } from '../../../../core/translations/transforms/link.pipes';
import { EntrypointIconComponent } from '../../../../shared/widgets/entrypoint-icon/entrypoint-icon.component';
import { EventCategoriesComponent } from '../../../../shared/widgets/event-categories/event-categories.component';
import { LoaderComponent } from '../../../../shared/widgets/loader/loader.component';
import { EventBetTypeItemComponent } from '../../../catalogue/odds-button/event-bet-type-item.component';
import { PicksService } from '../../../catalogue/picks.service';
import { isAvailable } from '../../../catalogue/selection-rule';
import { SlideRingComponent } from './slide-ring.component';
import { gameSlide, slidePictures } from './slides';
import { TopMatchsInstantGamesService } from './top-matchs-instant-games.service';

/** After that long, other matches may be the most played ones. */
const LIFETIME = 15 * 60_000;

/** The matches and games that most customers play now. */
@Component({
  selector: 'kq-top-matchs-games',
  imports: [
    EntrypointIconComponent,
    EventBetTypeItemComponent,
    EventCategoriesComponent,
    I18nPipe,
    KqDatePipe,
    KqEventLinkPipe,
    KqTimePipe,
    LoaderComponent,
    RouterLink,
    SlideRingComponent,
  ],
  templateUrl: './top-matchs-games.component.html',
  styleUrl: './top-matchs-games.component.css',
})
export class TopMatchsGamesComponent {
  private readonly service = inject(TopMatchsInstantGamesService);
  private readonly operator = inject(OperatorConfigurationToken);
  protected readonly picks = inject(PicksService);
  protected readonly selected = inject(BetSlipService).selectedItems;

  protected readonly ring = viewChild(SlideRingComponent);

  protected readonly topMatches = loadData({ id: 'top-matches', load: () => this.service.getTopMatchs() });
  protected readonly topGames = loadData({ id: 'top-games', load: () => this.service.getTopInstantGames() });

  /** None that is played already: its price would be one from before. */
  protected readonly matches = computed(() => (this.topMatches.value() ?? []).filter(isAvailable));
  protected readonly pictures = computed(() => slidePictures(this.matches()));
  protected readonly games = computed(() => {
    const pictures = this.operator.instantGamesConfiguration?.insaGamesAssetsPath;
    return (this.topGames.value() ?? []).map((game) => ({ ...game, ...gameSlide(game, pictures) }));
  });

  /** In the places that the operator gives them. Games show only when there are some. */
  protected readonly tabs = computed(() => {
    const places = this.operator.customization?.['sports-homepage'];
    const matches = {
      text: 'BETSHOME.TOP_MATCHS',
      place: Number(places?.topMatchsOrder),
      count: this.matches().length,
    };
    const games = {
      text: 'BETSHOME.TOP_GAMES',
      place: Number(places?.topInstantGamesOrder),
      count: this.games().length,
    };
    const isMatches = matches.place === this.chosen();
    return [
      { ...matches, isActive: isMatches, isGames: false },
      ...(games.count ? [{ ...games, isActive: !isMatches && games.place === this.chosen(), isGames: true }] : []),
    ].sort((one, other) => one.place - other.place);
  });
  protected readonly active = computed(() => this.tabs().find(({ isActive }) => isActive));
  protected readonly chosen = signal(1);

  constructor() {
    followEvents(this.topMatches, 'top-matches');
    inject(Timers)
      .every(LIFETIME)
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.topMatches.reload());
  }
}
