import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { withIcons } from '../core/appearance/section-icons';
import icons from './account-icons.css' with { loader: 'file' };
import { accountRoutes } from './account-routes';

@NgModule({ imports: [RouterModule.forChild(withIcons(icons, accountRoutes))] })
export class KqAccountModule {}
