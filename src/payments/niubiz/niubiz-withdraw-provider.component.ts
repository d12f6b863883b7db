import { Component } from '@angular/core';
import { WithdrawalView } from '../provider-view';
import { PaymentProcess } from '../requests/payment-process';
import { CardPaymentComponent } from './card-payment.component';

@Component({
  selector: 'kq-withdraw-provider',
  imports: [CardPaymentComponent],
  providers: [PaymentProcess],
  template: `
    <kq-card-payment
      direction="withdrawal"
      [provider]="provider()"
      [available]="available()"
      [canGoBack]="!uniqueProvider()"
      (back)="return()"
    />
  `,
})
export class NiubizWithdrawProviderComponent extends WithdrawalView {}
