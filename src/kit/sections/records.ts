import type { Type } from '@angular/core';
import { KitPlacedBetsComponent } from './placed-bets.component';
import { KitPlayedRoundsComponent } from './played-rounds.component';
import { KitScoreBoardsComponent } from './score-boards.component';
import { KitScoreWidgetsComponent } from './score-widgets.component';

/** Cards that show matches and bets. They bring the views of whole sections, so they load after the others. */
export const recordSections: Type<unknown>[] = [
  KitScoreBoardsComponent,
  KitScoreWidgetsComponent,
  KitPlacedBetsComponent,
  KitPlayedRoundsComponent,
];
