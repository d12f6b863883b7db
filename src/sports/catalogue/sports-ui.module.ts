import { NgModule } from '@angular/core';
import { DefaultEventSummaryComponent } from './board/default-event-summary.component';
import { EventHistoryComponent } from './board/event-history.component';
import { EventSummaryComponent } from './board/event-summary.component';
import { LmtScoreComponent } from './board/lmt-score.component';
import { OneScoreEventSummaryComponent } from './board/one-score-event-summary.component';
import { RacketEventSummaryComponent } from './board/racket-event-summary.component';
import { ScoreTypeResourcePipe } from './board/score-type-resource.pipe';
import { LiveEventTimeComponent } from './clock/live-event-time.component';
import { LiveTimerComponent } from './clock/live-timer.component';
import { EventComponent } from './event-header/event.component';
import { IncomingEventComponent } from './event-header/incoming-event.component';
import { EventWithEventBetTypeComponent } from './event-row/event-with-event-bet-type.component';
import { SportsEventBetTypesComponent } from './markets/sports-event-bet-types.component';
import { CategoryNavigationComponent } from './menu/category-navigation.component';
import { DesktopEventCategoriesNavigationComponent } from './menu/desktop-event-categories-navigation.component';
import { EventCategoryIconComponent } from './menu/event-category-icon.component';
import { MobileEventCategoriesNavigationComponent } from './menu/mobile-event-categories-navigation.component';
import { EventBetTypeItemOddsComponent } from './odds-button/event-bet-type-item-odds.component';
import {
  EventBetTypeItemComponent,
  SquaredEventBetTypeItemComponent,
} from './odds-button/event-bet-type-item.component';
import { LiveMatchTrackerComponent } from './outside/live-match-tracker.component';
import { ScoreWidgetWarningDataComponent } from './outside/score-widget-warning-data.component';
import { ScoreWidgetComponent } from './outside/score-widget.component';
import { StatscoreComponent } from './outside/statscore.component';
import { Statscore2Component } from './outside/statscore2.component';

/** What other sections show. */
const shown = [
  CategoryNavigationComponent,
  DesktopEventCategoriesNavigationComponent,
  EventBetTypeItemComponent,
  EventBetTypeItemOddsComponent,
  EventComponent,
  EventSummaryComponent,
  EventWithEventBetTypeComponent,
  IncomingEventComponent,
  LiveMatchTrackerComponent,
  LiveTimerComponent,
  MobileEventCategoriesNavigationComponent,
  ScoreWidgetComponent,
  ScoreWidgetWarningDataComponent,
];

/** All views of the sports catalogue, for code outside this repository. Views in here import single parts. */
@NgModule({
  imports: [
    ...shown,
    DefaultEventSummaryComponent,
    EventCategoryIconComponent,
    EventHistoryComponent,
    LiveEventTimeComponent,
    LmtScoreComponent,
    OneScoreEventSummaryComponent,
    RacketEventSummaryComponent,
    ScoreTypeResourcePipe,
    SportsEventBetTypesComponent,
    SquaredEventBetTypeItemComponent,
    Statscore2Component,
    StatscoreComponent,
  ],
  exports: shown,
})
export class SportsUiModule {}
