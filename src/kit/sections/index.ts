import type { Type } from '@angular/core';
import { KitChoicesComponent } from './choices.component';
import { KitCodesAndDatesComponent } from './codes-and-dates.component';
import { KitEmptyPlacesComponent } from './empty-places.component';
import { KitFieldsComponent } from './fields.component';
import { KitMarksComponent } from './marks.component';
import { KitMessagesComponent } from './messages.component';
import { KitNumberBoardComponent } from './number-board.component';
import { KitNumberPickersComponent } from './number-pickers.component';
import { KitPopinsComponent } from './popins.component';
import { KitPopupComponent } from './popup.component';
import { KitPricesComponent } from './prices.component';
import { KitScreenSizesComponent } from './screen-sizes.component';
import { KitSessionComponent } from './session.component';
import { ShellPartsSectionComponent } from './shell-parts.component';
import { KitSportsMenuComponent } from './sports-menu.component';
import { KitTemplatesComponent } from './templates.component';
import { KitThemesComponent } from './themes.component';
import { KitWidgetsComponent } from './widgets.component';

/** One component for each card of the kit page, in the order in which they show. */
export const kitSections: Type<unknown>[] = [
  KitMarksComponent,
  KitEmptyPlacesComponent,
  KitThemesComponent,
  KitNumberPickersComponent,
  KitNumberBoardComponent,
  KitFieldsComponent,
  KitChoicesComponent,
  KitCodesAndDatesComponent,
  KitPopupComponent,
  KitScreenSizesComponent,
  KitMessagesComponent,
  KitPopinsComponent,
  KitWidgetsComponent,
  KitPricesComponent,
  KitTemplatesComponent,
  KitSportsMenuComponent,
  KitSessionComponent,
  ShellPartsSectionComponent,
];
