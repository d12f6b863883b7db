import { Component, signal } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { TimeFilter } from '../../core/wire/enumerations';
import { OddsFilterComponent } from '../../shared/controls/filters/odds-filter.component';
import { TimeFilterComponent } from '../../shared/controls/filters/time-filter.component';
import { SelectComponent } from '../../shared/controls/select/select.component';
import { ToggleComponent } from '../../shared/controls/toggle/toggle.component';

@Component({
  selector: 'kq-kit-choices',
  imports: [OddsFilterComponent, ReactiveFormsModule, SelectComponent, TimeFilterComponent, ToggleComponent],
  template: `
    <h2>Switches, selects, filters</h2>
    <div class="kit-row">
      <kq-toggle label="On" [formControl]="on" />
      <kq-toggle label="Off" [formControl]="off" />
      <kq-toggle label="Locked on" [formControl]="lockedOn" />
      <kq-toggle label="Locked off" [formControl]="lockedOff" />
    </div>
    <kq-select label="Month" [formControl]="month" [options]="months">
      <ng-template #selectTemplate let-option>{{ option.name }}</ng-template>
    </kq-select>
    <kq-select label="Race" placeholderText="Choose a race" [appendToBody]="true" [options]="races" />
    <kq-select label="Locked month" [formControl]="lockedMonth" [options]="['May 2026']" />
    <kq-odds-filter [selectedOddsFilter]="odds()" (oddsFilterSelected)="odds.set($event)" />
    <kq-time-filter [selectedTimeFilter]="period()" (timeFilterSelected)="period.set($event)" />
  `,
})
export class KitChoicesComponent {
  protected readonly on = new FormControl(true);
  protected readonly off = new FormControl(false);
  protected readonly lockedOn = new FormControl({ value: true, disabled: true });
  protected readonly lockedOff = new FormControl({ value: false, disabled: true });
  protected readonly months = ['Last 30 days', 'May 2026', 'April 2026', 'March 2026'].map((name) => ({ name }));
  protected readonly month = new FormControl(this.months[0]);
  protected readonly lockedMonth = new FormControl({ value: 'May 2026', disabled: true });
  protected readonly races = Array.from({ length: 9 }, (_, index) => `Race ${index + 1}`);
  protected readonly odds = signal<number | null>(1.5);
  protected readonly period = signal<TimeFilter>(TimeFilter.TwentyFoursHours);
}
