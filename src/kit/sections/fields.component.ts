import { Component } from '@angular/core';
import { FormControl, ReactiveFormsModule, Validators } from '@angular/forms';
import type { LoginPolicy } from '../../core/wire/security-policy';
import { AmountFieldComponent } from '../../shared/controls/amount-field/amount-field.component';
import { LoginInputComponent } from '../../shared/controls/login-input/login-input.component';
import { TextareaComponent } from '../../shared/controls/textarea/textarea.component';
import { FieldDirective } from '../../shared/directives/field.directive';

const flag = (colours: string[]): string =>
  'data:image/svg+xml,' +
  encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 3 2">${colours
      .map((colour, index) => `<path fill="${colour}" d="M${index} 0h1v2h-1z"/>`)
      .join('')}</svg>`,
  );

const POLICIES: LoginPolicy[] = [
  { prefix: '+33', iconUrl: flag(['#000091', '#fff', '#e1000f']), pattern: String.raw`^\+33[1-9]\d{8}$` },
  { prefix: '+32', iconUrl: flag(['#000', '#fdda24', '#ef3340']), pattern: String.raw`^\+32[1-9]\d{7,8}$` },
];

@Component({
  selector: 'kq-kit-fields',
  imports: [AmountFieldComponent, FieldDirective, LoginInputComponent, ReactiveFormsModule, TextareaComponent],
  template: `
    <h2>Fields</h2>
    <div class="field" kqField [class.invalid]="login.dirty && login.invalid">
      <label for="kit-login">Phone number</label>
      <kq-login-input placeholder="Your number" [formControl]="login" [loginPolicies]="policies" />
      @if (login.dirty && login.invalid) {
        <p class="error-text" role="alert">
          <i class="icon kq-round-warning" aria-hidden="true"></i>Enter the whole number, like 612345678.
        </p>
      }
      <p class="hint">
        The form holds <output aria-label="Login held">{{ login.value }}</output>
      </p>
    </div>
    <div class="field" kqField>
      <label for="kit-other">Only one country</label>
      <kq-login-input [formControl]="other" [loginPolicies]="policies.slice(0, 1)" />
    </div>
    <div class="field" kqField [class.invalid]="mail.invalid">
      <label for="kit-mail">E-mail</label>
      <div class="input">
        <i class="icon kq-mail" aria-hidden="true"></i><input type="email" [formControl]="mail" />
      </div>
      @if (mail.invalid) {
        <p class="error-text" role="alert">
          <i class="icon kq-round-warning" aria-hidden="true"></i>Enter the whole address, like name&#64;mail.com.
        </p>
      }
    </div>
    <kq-amount-field label="Amount" [bounds]="{ least: 10, most: 500, available: 250 }" />
    <kq-textarea placeholderKey="DIRECT_MESSAGE.NEW_PLACEHOLDER" [formControl]="message" (submitValue)="send($event)" />
    <kq-textarea label="Too long" [hasError]="true" [formControl]="long" />
    <kq-textarea placeholderKey="DIRECT_MESSAGE.UNAVAILABLE" [disabled]="true" />
    <output aria-label="Sent">{{ sent }}</output>
  `,
})
export class KitFieldsComponent {
  protected readonly policies = POLICIES;
  protected readonly login = new FormControl('');
  protected readonly other = new FormControl({ value: '+33612345678', disabled: true });
  protected readonly mail = new FormControl('amara.k@mail', [Validators.pattern(/.+@.+\..+/)]);
  protected readonly message = new FormControl('');
  protected readonly long = new FormControl(
    'A message that grows with what is written, line after line, up to a height.',
  );
  protected sent = '';

  protected send(text: string): void {
    this.sent = text;
    this.message.setValue('');
  }
}
