import { Directive, input, type OnChanges } from '@angular/core';
import { type AbstractControl, NG_VALIDATORS, type ValidationErrors, type Validator } from '@angular/forms';
import type { PasswordPolicy } from '../../core/wire/security-policy';
import { brokenPasswordRule } from './password-rules';

/** Refuses a password that breaks the operator's policy, as the platform would. */
@Directive({
  selector: '[kqPasswordPolicy]',
  providers: [{ provide: NG_VALIDATORS, useExisting: PasswordPolicyDirective, multi: true }],
})
export class PasswordPolicyDirective implements Validator, OnChanges {
  readonly policy = input<PasswordPolicy | null>(undefined, { alias: 'kqPasswordPolicy' });
  private onValidatorChange?: () => void;

  ngOnChanges(): void {
    this.onValidatorChange?.();
  }

  registerOnValidatorChange(onValidatorChange: () => void): void {
    this.onValidatorChange = onValidatorChange;
  }

  validate({ value }: AbstractControl<string | null>): ValidationErrors | null {
    const policy = this.policy();
    const passwordPolicy = policy && brokenPasswordRule(value ?? '', policy);
    return passwordPolicy ? { passwordPolicy } : null;
  }
}
