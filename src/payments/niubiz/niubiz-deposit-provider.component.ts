import { Component } from '@angular/core';
import { ProviderView } from '../provider-view';
import { PaymentProcess } from '../requests/payment-process';
import { CardPaymentComponent } from './card-payment.component';

@Component({
  selector: 'kq-deposit-provider',
  imports: [CardPaymentComponent],
  providers: [PaymentProcess],
  template: `
    <kq-card-payment direction="deposit" [provider]="provider()" [canGoBack]="!uniqueProvider()" (back)="return()" />
  `,
})
export class NiubizDepositProviderComponent extends ProviderView {}
