import { Component } from '@angular/core';
import { TransactionResultComponent } from './transaction-result.component';

@Component({
  selector: 'kq-transaction-cancel',
  imports: [TransactionResultComponent],
  template: `<kq-transaction-result text="ACCOUNT.TRANSACTION.CANCEL" />`,
})
export class TransactionCancelComponent {}
