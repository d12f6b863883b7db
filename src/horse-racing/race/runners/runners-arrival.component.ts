import { Component, computed, input } from '@angular/core';
import { I18nPipe } from '../../../core/translations/transforms/i18n.pipe';
import type { HorseRaceRunner } from '../../../core/wire/catalogue';
import { inArrivalOrder } from './arrival';

/** The runners as they came in, and those that did not. */
@Component({
  selector: 'kq-horseracing-runners-arrival',
  imports: [I18nPipe],
  template: `
    <div class="runners-head">
      <span>{{ 'HORSERACING.ARRIVAL.POSITION' | i18n }}</span>
      <span>{{ 'HORSERACING.ARRIVAL.NUMBER' | i18n }}</span>
      <span class="head-horse">{{ 'HORSERACING.SELECTION.HORSE' | i18n }}</span>
    </div>
    <ol>
      @for (runner of ordered(); track runner.id) {
        <li class="runner" [class.non]="runner.nonRunner">
          <b class="place" [class.first]="runner.arrivalPosition === 1">{{ runner.arrivalPosition || '-' }}</b>
          <b class="runner-number">{{ runner.number }}</b>
          <i class="silk" [style.--runner]="runner.number" aria-hidden="true"></i>
          <div class="runner-name">
            <bdi>{{ runner.horseName }}</bdi>
            <small
              ><bdi>{{ runner.riderName }}</bdi></small
            >
          </div>
        </li>
      }
    </ol>
  `,
  styleUrls: ['../../../shared/widgets/silk.css', './runners.css'],
  host: { class: 'card runners arrival' },
})
export class HorseracingRunnersArrivalComponent {
  readonly runners = input.required<readonly HorseRaceRunner[]>();
  protected readonly ordered = computed(() => inArrivalOrder(this.runners()));
}
