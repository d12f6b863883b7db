import { Component, inject } from '@angular/core';
import { loadData } from '../../core/loading/load-data';
import { I18nPipe } from '../../core/translations/transforms/i18n.pipe';
import { MarkupDirective } from '../../shared/foreign/markup.directive';
import { LoadStateComponent } from '../../shared/widgets/load-state/load-state.component';
import { HorseracingAboutContentComponent } from './about-content.component';
import { HorseracingAboutHeaderComponent } from './about-header.component';
import { HorseracingAboutService } from './horse-racing-about.service';

@Component({
  selector: 'kq-horseracing-about-racetypes-content',
  imports: [
    HorseracingAboutContentComponent,
    HorseracingAboutHeaderComponent,
    I18nPipe,
    LoadStateComponent,
    MarkupDirective,
  ],
  template: `
    <kq-horseracing-about-header>{{ 'HORSERACING.ABOUT.RACETYPES' | i18n }}</kq-horseracing-about-header>
    <kq-horseracing-about-content>
      @for (type of content.value()?.raceTypesContent; track $index) {
        <article class="card">
          <img [src]="type.illustrationUrl" alt="" />
          <h2>{{ type.title }}</h2>
          <div [kqMarkup]="type.description"></div>
        </article>
      }
    </kq-horseracing-about-content>
    <kq-load-state [of]="content" />
  `,
  styleUrl: './help-cards.css',
})
export class HorseracingAboutRacetypesContentComponent {
  private readonly horseracingAboutService = inject(HorseracingAboutService);
  protected readonly content = loadData({
    id: 'race-types',
    load: () => this.horseracingAboutService.getHorseRacingHowToContent(),
  });
}
