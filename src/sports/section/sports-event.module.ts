import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { SectionTitleComponent } from '../../shared/widgets/section-title/section-title.component';
import { SportsHomeComponent } from './home/sports-home.component';
import { SportsLayoutComponent } from './layout/sports-layout.component';

@NgModule({
  imports: [
    RouterModule.forChild([
      {
        path: '',
        component: SportsLayoutComponent,
        children: [
          { path: '', pathMatch: 'full', component: SportsHomeComponent },
          {
            path: 'menu/:entryPointId',
            loadComponent: () =>
              import('../catalogue/menu/category-navigation.component').then(
                (page) => page.CategoryNavigationComponent,
              ),
          },
          { path: '**', component: SectionTitleComponent, data: { title: 'NAV.SPORTS' } },
        ],
      },
    ]),
  ],
})
export class KqSportsEventModule {}
