import { Component, input, output } from '@angular/core';
import { I18nPipe } from '../../core/translations/transforms/i18n.pipe';
import type { MultiplierChoice } from '../model/bet-line';

/** How many times the usual stake is bet. */
@Component({
  selector: 'kq-multiplier-list',
  imports: [I18nPipe],
  template: `
    <label>
      <span>{{ 'BETSLIP.MULTIPLICATOR' | i18n }}</span>
      <span class="input native">
        <select #list name="multiplier" [disabled]="choices().length < 2" (change)="chosen.emit(+list.value)">
          @for (choice of choices(); track choice.value) {
            <option [value]="choice.value" [selected]="choice.value === multiplier()">{{ choice.label }}</option>
          }
        </select>
        <i class="icon kq-arrow-down" aria-hidden="true"></i>
      </span>
    </label>
  `,
  styleUrl: './line-select.css',
})
export class MultiplierListComponent {
  readonly choices = input.required<readonly MultiplierChoice[]>();
  readonly multiplier = input<number>();
  readonly chosen = output<number>();
}
