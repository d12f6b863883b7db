import { Component } from '@angular/core';
import { TransactionResultComponent } from './transaction-result.component';

@Component({
  selector: 'kq-transaction-success',
  imports: [TransactionResultComponent],
  template: `<kq-transaction-result text="ACCOUNT.TRANSACTION.SUCCESS" picture="success" />`,
})
export class TransactionSuccessComponent {}
