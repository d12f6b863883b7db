import { Component, input, model } from '@angular/core';
import { ControlContainer, FormsModule, NgForm } from '@angular/forms';
import { FieldDirective } from '../../shared/directives/field.directive';
import { ErrorTextComponent } from '../../shared/controls/error-text/error-text.component';

/** The field of a form for a code that was sent to the customer, who may paste it or let the phone fill it in. */
@Component({
  selector: 'kq-code-field',
  imports: [ErrorTextComponent, FieldDirective, FormsModule],
  template: `
    <div kqField class="field" [class.invalid]="error()">
      <label for="validation-code">{{ label() }}</label>
      <div class="input">
        <input
          id="validation-code"
          type="text"
          name="validationCode"
          required
          autocomplete="one-time-code"
          autocapitalize="none"
          spellcheck="false"
          [(ngModel)]="code"
        />
      </div>
      @if (error(); as text) {
        <kq-error-text>{{ text }}</kq-error-text>
      }
    </div>
  `,
  viewProviders: [{ provide: ControlContainer, useExisting: NgForm }],
})
export class CodeFieldComponent {
  readonly label = input.required<string>();
  readonly error = input<string | null>(null);
  readonly code = model.required<string>();
}
