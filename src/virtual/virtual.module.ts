import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { withIcons } from '../core/appearance/section-icons';
import icons from './virtual-icons.css' with { loader: 'file' };
import { virtualRoutes } from './virtual-routes';

@NgModule({ imports: [RouterModule.forChild(withIcons(icons, virtualRoutes))] })
export class KqVirtualModule {}
