import { Component, input, output } from '@angular/core';
import { I18nPipe } from '../../../core/translations/transforms/i18n.pipe';
import { OddsFormatPipe } from '../../../core/translations/transforms/number.pipes';

const CEILINGS = [1.25, 1.5, 1.75, 2] as const;

/** Narrows a list of events to odds below a ceiling. */
@Component({
  selector: 'kq-odds-filter',
  imports: [I18nPipe, OddsFormatPipe],
  template: `
    <div class="segments" role="group" [attr.aria-label]="'BETSLIST.ODDS_FILTERS' | i18n">
      <button
        type="button"
        class="all"
        [class.selected]="!selectedOddsFilter()"
        [attr.aria-pressed]="!selectedOddsFilter()"
        (click)="onFilterClick()"
      >
        {{ 'ODDS_FILTERS.ALL' | i18n }}
      </button>
      @for (ceiling of ceilings; track ceiling) {
        <button
          type="button"
          [class.selected]="ceiling === selectedOddsFilter()"
          [attr.aria-pressed]="ceiling === selectedOddsFilter()"
          (click)="onFilterClick(ceiling)"
        >
          <span class="narrow">{{ 'ODDS_FILTERS.LABEL' | i18n }} &lt;&nbsp;</span>{{ ceiling | oddsFormat }}
        </button>
      }
    </div>
  `,
  styleUrl: './filter.css',
})
export class OddsFilterComponent {
  readonly selectedOddsFilter = input<number | null>();
  readonly oddsFilterSelected = output<number | null>();
  protected readonly ceilings = CEILINGS;

  /** The ceiling that is selected already is taken away again. */
  onFilterClick(ceiling?: number): void {
    this.oddsFilterSelected.emit(ceiling && ceiling !== this.selectedOddsFilter() ? ceiling : null);
  }
}
