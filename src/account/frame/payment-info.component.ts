import { Component } from '@angular/core';
import { I18nPipe } from '../../core/translations/transforms/i18n.pipe';
import { AccountContentComponent } from '../../shared/account-page/account-content.component';
import { AccountHeaderComponent } from '../../shared/account-page/account-header.component';
import { WorkInProgressComponent } from '../../shared/account-page/work-in-progress.component';

@Component({
  selector: 'kq-payment-info',
  imports: [AccountContentComponent, AccountHeaderComponent, I18nPipe, WorkInProgressComponent],
  template: `
    <kq-account-header icon="kq-money">{{ 'ACCOUNT.PAYMENT_INFORMATIONS' | i18n }}</kq-account-header>
    <kq-account-content><kq-work-in-progress /></kq-account-content>
  `,
})
export class PaymentInfoComponent {}
