import type { Type } from '@angular/core';
import { KitNumberPickersComponent } from './number-pickers.component';
import { KitScreenSizesComponent } from './screen-sizes.component';
import { ShellPartsSectionComponent } from './shell-parts.component';
import { KitThemesComponent } from './themes.component';

/** One component for each card of the kit page, in the order in which they show. */
export const kitSections: Type<unknown>[] = [
  KitThemesComponent,
  KitNumberPickersComponent,
  KitScreenSizesComponent,
  ShellPartsSectionComponent,
];
