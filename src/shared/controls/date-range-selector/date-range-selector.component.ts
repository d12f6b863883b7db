import { Component, computed, output, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { I18nPipe } from '../../../core/translations/transforms/i18n.pipe';
import { DatePickerComponent } from '../date-picker/date-picker.component';

export interface DateRange {
  startDate: Date;
  endDate: Date;
}

/** Asks for a first and a later day. */
@Component({
  selector: 'kq-date-range-selector',
  imports: [DatePickerComponent, FormsModule, I18nPipe],
  template: `
    <h3>{{ 'MY_BETS.CHOOSE_FILTER_DATE' | i18n }}</h3>
    <span class="label">{{ 'MY_BETS.START_DATE' | i18n }}</span>
    <kq-datepicker [label]="'MY_BETS.START_DATE' | i18n" [(ngModel)]="startDate" />
    <span class="label">{{ 'MY_BETS.END_DATE' | i18n }}</span>
    <kq-datepicker [label]="'MY_BETS.END_DATE' | i18n" [(ngModel)]="endDate" />
    <button type="button" class="btn" [class.valid]="range()" [attr.aria-disabled]="!range()" (click)="filter()">
      {{ 'ACCOUNT.VALIDATE' | i18n }}
    </button>
  `,
  styles: `
    @layer components {
      :host {
        display: grid;
        gap: 0.25rem;
        align-content: space-between;
        inline-size: 260px;
        block-size: 260px;
        padding: var(--space-3);
        border-radius: var(--radius-control);
        background: var(--surface-raised);
        box-shadow: var(--shadow-float);
      }
      .label {
        font-size: var(--text-sm);
        font-weight: var(--medium);
      }
      .btn.valid {
        background: var(--pick);
        color: var(--on-pick);
        font-weight: var(--strong);
      }
    }
  `,
})
export class DateRangeSelectorComponent {
  readonly close = output<DateRange>();
  protected readonly startDate = signal<Date | null>(null);
  protected readonly endDate = signal<Date | null>(null);
  protected readonly range = computed<DateRange | null>(() => {
    const [startDate, endDate] = [this.startDate(), this.endDate()];
    return startDate && endDate && startDate < endDate ? { startDate, endDate } : null;
  });

  filter(): void {
    const range = this.range();
    if (range) this.close.emit(range);
  }
}
