import { Component, inject } from '@angular/core';
import { map } from 'rxjs';
import { EventsService } from '../../core/catalogue/events.service';
import { leaveOutBegun } from '../../core/live/leave-out-begun';
import { loadData } from '../../core/loading/load-data';
import { I18nPipe } from '../../core/translations/transforms/i18n.pipe';
import { ErrorComponent } from '../../shared/widgets/error/error.component';
import { LoadStateComponent } from '../../shared/widgets/load-state/load-state.component';
import { comingDraws } from './coming-draws';
import { DrawGamesEventPreviewComponent } from './draw-games-event-preview.component';

/** The next draw of each game. */
@Component({
  selector: 'kq-draw-games-home',
  imports: [DrawGamesEventPreviewComponent, ErrorComponent, I18nPipe, LoadStateComponent],
  template: `
    <div class="head ground">
      <h1>{{ 'NAV.DRAWGAMES' | i18n }}</h1>
    </div>
    <div class="card">
      @if (draws.value(); as coming) {
        <ol>
          @for (draw of coming; track draw.id) {
            <li animate.leave="leaving"><kq-draw-games-event-preview [event]="draw" /></li>
          }
        </ol>
        @if (!coming.length) {
          <kq-error error="noEvent" />
        }
      }
      <kq-load-state [of]="draws" />
    </div>
  `,
  styleUrl: './draw-games-home.component.css',
})
export class DrawGamesHomeComponent {
  private readonly catalogue = inject(EventsService);
  protected readonly draws = loadData({
    id: 'coming-draws',
    load: () => this.catalogue.getNextDrawGamesEvents().pipe(map(comingDraws)),
  });

  constructor() {
    leaveOutBegun(this.draws);
  }
}
