import { JsonPipe } from '@angular/common';
import { Component } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { NumberPickerComponent } from '../../shared/controls/number-picker/number-picker.component';

@Component({
  selector: 'kq-kit-number-pickers',
  imports: [JsonPipe, NumberPickerComponent, ReactiveFormsModule],
  template: `
    <h2>Amounts</h2>
    <div class="kit-row">
      <div class="kit-item">
        <kq-number-picker
          label="Stake"
          [formControl]="stake"
          [minimum]="0.5"
          [maximum]="1000"
          [increment]="0.5"
          [allowRealtime]="true"
        />
        <small
          >As typed: <output aria-label="Stake held">{{ stake.value | json }}</output></small
        >
      </div>
      <div class="kit-item">
        <kq-number-picker
          label="Stake in steps"
          [formControl]="stepped"
          [minimum]="100"
          [maximum]="1000"
          [increment]="50"
        />
        <small
          >100 to 1000 by 50: <output aria-label="Stepped stake held">{{ stepped.value | json }}</output></small
        >
      </div>
      <div class="kit-item">
        <kq-number-picker label="Locked stake" [formControl]="locked" [minimum]="0.5" />
        <small>Disabled</small>
      </div>
      <div class="kit-item">
        <kq-number-picker label="Large stake" [formControl]="large" />
        <small>As wide as its amount</small>
      </div>
    </div>
  `,
})
export class KitNumberPickersComponent {
  protected readonly stake = new FormControl(10);
  protected readonly stepped = new FormControl(100);
  protected readonly large = new FormControl(1_234_567.89);
  protected readonly locked = new FormControl({ value: 0.5, disabled: true });
}
