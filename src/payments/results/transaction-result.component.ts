import { Component, input } from '@angular/core';
import { I18nPipe } from '../../core/translations/transforms/i18n.pipe';
import { AccountContentComponent } from '../../shared/account-page/account-content.component';
import { AccountHeaderComponent } from '../../shared/account-page/account-header.component';
import { CashierComponent } from '../../shared/account-page/cashier.component';
import { ImageColoredHandlerDirective } from '../steps/image-colored.directive';

/** Where a provider's page leads back to. It can only say what the provider has reported. */
@Component({
  selector: 'kq-transaction-result',
  imports: [AccountContentComponent, AccountHeaderComponent, CashierComponent, I18nPipe, ImageColoredHandlerDirective],
  template: `
    <kq-account-header icon="kq-withdrawal">{{ text() + '.HEADER' | i18n }}</kq-account-header>
    <kq-account-content>
      <kq-cashier
        kqImageColoredHandler
        isResult
        [sign]="{
          kind: 'answer',
          address: 'assets/money-provider-transaction-' + picture() + '.svg',
          alt: (text() | i18n),
        }"
        [title]="text() | i18n"
      >
        <p>{{ text() + '.COMMENT' | i18n }}</p>
      </kq-cashier>
    </kq-account-content>
  `,
})
export class TransactionResultComponent {
  readonly text = input.required<string>();
  readonly picture = input<'success' | 'fail'>('fail');
}
