import { DOCUMENT, inject, NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { addIcons } from '../core/appearance/section-icons';
import icons from './virtual-icons.css' with { loader: 'file' };
import { virtualRoutes } from './virtual-routes';

@NgModule({ imports: [RouterModule.forChild(virtualRoutes)] })
export class KqVirtualModule {
  constructor() {
    addIcons(inject(DOCUMENT), icons);
  }
}
