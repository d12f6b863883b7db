import { Component } from '@angular/core';
import { I18nPipe } from '../../core/translations/transforms/i18n.pipe';
import { MediaIfNotDirective } from '../../shared/directives/media-if.directive';
import { AnchorComponent } from '../../shared/templates/anchor.component';
import { HorseracingRacesOfTheDayComponent } from './races-of-the-day.component';

/** The programme of today and tomorrow. */
@Component({
  selector: 'kq-horseracing-races-of-the-next-days',
  imports: [AnchorComponent, HorseracingRacesOfTheDayComponent, I18nPipe, MediaIfNotDirective],
  template: `
    <h1 class="cdk-visually-hidden">{{ 'MENU.HORSERACING.FRANCE' | i18n }}</h1>
    <kq-anchor anchor="horse-banner" *kqMediaIfNot="'md'; ssr: true" />
    <kq-horseracing-races-of-the-day day="today" />
    <kq-horseracing-races-of-the-day day="tomorrow" />
  `,
  styles: `
    @layer components {
      :host {
        display: grid;
        gap: var(--gutter);
      }
    }
  `,
})
export class HorseracingRacesOfTheNextDaysComponent {}
