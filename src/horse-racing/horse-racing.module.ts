import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { withIcons } from '../core/appearance/section-icons';
import icons from './horse-racing-icons.css' with { loader: 'file' };
import { horseRacingRoutes } from './horse-racing-routes';

@NgModule({ imports: [RouterModule.forChild(withIcons(icons, horseRacingRoutes))] })
export class KqHorseracingModule {}
