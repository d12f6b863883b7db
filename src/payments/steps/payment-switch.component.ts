import { Component, input, model } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { ToggleComponent } from '../../shared/controls/toggle/toggle.component';
import { FieldDirective } from '../../shared/directives/field.directive';

/** A row with a text and the switch for it: `<kq-payment-switch [(on)]="…">…</kq-payment-switch>`. */
@Component({
  selector: 'kq-payment-switch',
  imports: [FieldDirective, FormsModule, ToggleComponent],
  template: `
    <div kqField>
      <span class="label"><ng-content /></span>
      <kq-toggle [disabled]="closed()" [(ngModel)]="on" />
    </div>
  `,
  styles: `
    @layer components {
      div {
        display: flex;
        align-items: center;
        justify-content: space-between;
        gap: var(--space-3);
        min-block-size: var(--tap);
        margin-block: calc(var(--space-2) * -1);
        line-height: 1.35;
      }
    }
  `,
})
export class PaymentSwitchComponent {
  readonly closed = input(false);
  readonly on = model(false);
}
