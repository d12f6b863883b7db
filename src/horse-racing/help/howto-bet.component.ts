import { Component, inject } from '@angular/core';
import { loadData } from '../../core/loading/load-data';
import { I18nPipe } from '../../core/translations/transforms/i18n.pipe';
import { LoadStateComponent } from '../../shared/widgets/load-state/load-state.component';
import { HorseracingAboutContentComponent } from './about-content.component';
import { HorseracingAboutHeaderComponent } from './about-header.component';
import { HorseracingAboutService } from './horse-racing-about.service';

/** From the choice of a race to the dividend, step by step. */
@Component({
  selector: 'kq-horseracing-about-howto-bet-content',
  imports: [HorseracingAboutContentComponent, HorseracingAboutHeaderComponent, I18nPipe, LoadStateComponent],
  template: `
    <kq-horseracing-about-header>{{ 'HORSERACING.ABOUT.HOWTOBET' | i18n }}</kq-horseracing-about-header>
    <kq-horseracing-about-content>
      @for (step of content.value()?.howToBetContents; track $index) {
        <article class="card step">
          <b>{{ $index + 1 }}</b>
          <img [src]="step.illustrationUrl" [alt]="step.title" />
          <h2>{{ step.title }}</h2>
          <p>{{ step.description }}</p>
        </article>
      }
    </kq-horseracing-about-content>
    <kq-load-state [of]="content" />
  `,
  styleUrl: './help-cards.css',
})
export class HorseracingAboutHowtoBetContentComponent {
  private readonly horseracingAboutService = inject(HorseracingAboutService);
  protected readonly content = loadData({
    id: 'how-to-bet',
    load: () => this.horseracingAboutService.getHorseRacingHowToContent(),
  });
}
