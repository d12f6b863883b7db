import { Component, input } from '@angular/core';
import { I18nPipe } from '../../core/translations/transforms/i18n.pipe';
import { MarkupDirective } from '../../shared/foreign/markup.directive';

/** The number with which money is collected at a shop. The operator's text may hold several blocks. */
@Component({
  selector: 'kq-withdraw-confirmation',
  imports: [I18nPipe, MarkupDirective],
  host: { class: 'plain' },
  template: `
    <h3>{{ 'ACCOUNT.WITHDRAW.PROVIDER.VOUCHER.NUMBER' | i18n }}</h3>
    <div [kqMarkup]="'ACCOUNT.WITHDRAW.PROVIDER.VOUCHER.CONFIRMATION' | i18n: voucherNumber()"></div>
  `,
})
export class WithdrawConfirmationComponent {
  readonly voucherNumber = input.required<string>();
}
