import { DOCUMENT, inject, NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { addIcons } from '../core/appearance/section-icons';
import icons from './horse-racing-icons.css' with { loader: 'file' };
import { horseRacingRoutes } from './horse-racing-routes';

@NgModule({ imports: [RouterModule.forChild(horseRacingRoutes)] })
export class KqHorseracingModule {
  constructor() {
    addIcons(inject(DOCUMENT), icons);
  }
}
