import type { Type } from '@angular/core';
import { KitMessagesComponent } from './messages.component';
import { KitNumberPickersComponent } from './number-pickers.component';
import { KitPopinsComponent } from './popins.component';
import { KitScreenSizesComponent } from './screen-sizes.component';
import { ShellPartsSectionComponent } from './shell-parts.component';
import { KitTemplatesComponent } from './templates.component';
import { KitThemesComponent } from './themes.component';
import { KitWidgetsComponent } from './widgets.component';

/** One component for each card of the kit page, in the order in which they show. */
export const kitSections: Type<unknown>[] = [
  KitThemesComponent,
  KitNumberPickersComponent,
  KitScreenSizesComponent,
  ShellPartsSectionComponent,
  KitMessagesComponent,
  KitPopinsComponent,
  KitWidgetsComponent,
  KitTemplatesComponent,
];
