import { Component, input, output } from '@angular/core';
import { I18nPipe } from '../../../core/translations/transforms/i18n.pipe';
import { TimeFilter } from '../../../core/wire/enumerations';

/** Narrows a list of events to those that start within a period. */
@Component({
  selector: 'kq-time-filter',
  imports: [I18nPipe],
  template: `
    <div class="segments" role="group" [attr.aria-label]="'TIME_FILTERS.LABEL' | i18n">
      @for (period of periods; track period) {
        <button
          type="button"
          [class.selected]="period === selectedTimeFilter()"
          [attr.aria-pressed]="period === selectedTimeFilter()"
          (click)="timeFilterSelected.emit(period)"
        >
          {{ 'TIME_FILTERS.DELAY.' + period | i18n }}
        </button>
      }
    </div>
  `,
  styleUrl: './filter.css',
})
export class TimeFilterComponent {
  readonly selectedTimeFilter = input<TimeFilter>();
  readonly timeFilterSelected = output<TimeFilter>();
  protected readonly periods = Object.values(TimeFilter);
}
