import { DOCUMENT, inject, NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { addIcons } from '../core/appearance/section-icons';
import icons from './account-icons.css' with { loader: 'file' };
import { accountRoutes } from './account-routes';

@NgModule({ imports: [RouterModule.forChild(accountRoutes)] })
export class KqAccountModule {
  constructor() {
    addIcons(inject(DOCUMENT), icons);
  }
}
