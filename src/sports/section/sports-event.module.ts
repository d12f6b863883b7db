import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { SectionTitleComponent } from '../../shared/widgets/section-title/section-title.component';
import { SportsHomeComponent } from './home/sports-home.component';

@NgModule({
  imports: [
    RouterModule.forChild([
      { path: '', pathMatch: 'full', component: SportsHomeComponent },
      { path: '**', component: SectionTitleComponent, data: { title: 'NAV.SPORTS' } },
    ]),
  ],
})
export class KqSportsEventModule {}
