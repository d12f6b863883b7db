import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { SectionTitleComponent } from '../../shared/widgets/section-title/section-title.component';

@NgModule({
  imports: [
    RouterModule.forChild([{ path: '**', component: SectionTitleComponent, data: { title: 'ACCOUNT.MY_ACCOUNT' } }]),
  ],
})
export class KqAccountModule {}
