import { Component } from '@angular/core';
import { I18nPipe } from '../../core/translations/transforms/i18n.pipe';
import { PaymentShellComponent } from './payment-shell.component';

@Component({
  selector: 'kq-deposit',
  imports: [I18nPipe, PaymentShellComponent],
  template: `<kq-payment-shell icon="kq-deposit">{{ 'ACCOUNT.DEPOSIT' | i18n }}</kq-payment-shell>`,
})
export class DepositComponent {}
