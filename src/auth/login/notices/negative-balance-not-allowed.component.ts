import { Component } from '@angular/core';
import { I18nPipe } from '../../../core/translations/transforms/i18n.pipe';

/** The account owes money: nobody can log in to it. */
@Component({
  selector: 'kq-negative-balance-not-allowed',
  imports: [I18nPipe],
  host: { class: 'plain' },
  template: `
    <i class="icon kq-warning" aria-hidden="true"></i>
    <p>{{ 'LOGIN.NEGATIVE_BALANCE_NOT_ALLOWED' | i18n }}</p>
  `,
})
export class NegativeBalanceNotAllowedComponent {}
