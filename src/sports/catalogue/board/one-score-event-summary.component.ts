import { Component, computed } from '@angular/core';
import { KqLongDatePipe } from '../../../core/translations/transforms/date.pipes';
import { I18nPipe } from '../../../core/translations/transforms/i18n.pipe';
import { EventCategoriesComponent } from '../../../shared/widgets/event-categories/event-categories.component';
import { BREAKS_BETWEEN_HALVES, isIn, periodKey } from '../clock/breaks';
import { LiveTimerComponent } from '../clock/live-timer.component';
import { sportOf } from '../sports';
import { oneScore } from './score-board';
import { ScoreBoardBase } from './score-board-base';

/** The board of a sport with one running score. The clock stands in the centre circle. */
@Component({
  selector: 'kq-one-score-event-summary',
  imports: [EventCategoriesComponent, I18nPipe, KqLongDatePipe, LiveTimerComponent],
  templateUrl: './one-score-event-summary.component.html',
  styleUrls: ['./score-board.css', './one-score-event-summary.component.css'],
  host: { '[class.with-penalties]': '!!score().penalties', '[class.dimmed]': 'isDimmed()' },
})
export class OneScoreEventSummaryComponent extends ScoreBoardBase {
  protected readonly score = computed(() => oneScore(this.event()));
  protected readonly isDimmed = computed(() => sportOf(this.event().entryPointId)?.picture !== 'soccer');
  protected readonly isBreak = computed(() => isIn(BREAKS_BETWEEN_HALVES, this.event().stateDetails));
  protected readonly period = computed(() => periodKey(this.event().entryPointId, this.event().stateDetails));
}
