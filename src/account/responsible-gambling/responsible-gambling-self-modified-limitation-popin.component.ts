import { Component, computed, inject, input } from '@angular/core';
import { OperatorConfigurationToken } from '../../core/configuration/tokens';
import { PlatformClock } from '../../core/dates/platform-clock.service';
import { I18nPipe } from '../../core/translations/transforms/i18n.pipe';
import { KqCurrencyPipe } from '../../core/translations/transforms/number.pipes';
import type { SelfLimitation } from '../../core/wire/responsible-gambling';
import { MarkupDirective } from '../../shared/foreign/markup.directive';

const HOUR = 3_600_000;

/** When a limit changes, and to what. */
@Component({
  selector: 'kq-responsible-gambling-self-modified-limitation-popin',
  imports: [I18nPipe, KqCurrencyPipe, MarkupDirective],
  host: { class: 'plain' },
  template: `
    <h3>{{ 'RESPONSIBLE_GAMBLING.SELF_MODIFIED_LIMITATION.TITLE' | i18n }}</h3>
    <p
      [kqMarkup]="
        'RESPONSIBLE_GAMBLING.SELF_MODIFIED_LIMITATION.TEXT'
          | i18n: (modifiedLimitation().amount | kqCurrency) + ' ' + symbol : hours()
      "
    ></p>
  `,
})
export class ResponsibleGamblingSelfModifiedLimitationPopinComponent {
  readonly modifiedLimitation = input.required<SelfLimitation>();
  private readonly clock = inject(PlatformClock);
  protected readonly symbol = inject(OperatorConfigurationToken).currency.symbol;
  protected readonly hours = computed(() => {
    const left = Date.parse(this.modifiedLimitation().startDate) - this.clock.read();
    return Math.max(Math.floor(left / HOUR), 0);
  });
}
