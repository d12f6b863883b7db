import { Component } from '@angular/core';
import { TransactionResultComponent } from './transaction-result.component';

@Component({
  selector: 'kq-transaction-fail',
  imports: [TransactionResultComponent],
  template: `<kq-transaction-result text="ACCOUNT.TRANSACTION.FAIL" />`,
})
export class TransactionFailComponent {}
