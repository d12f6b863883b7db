import { NgModule } from '@angular/core';
import { BankDepositProviderComponent } from './bank-deposit-provider.component';
import { BankWithdrawProviderComponent } from './bank-withdraw-provider.component';

@NgModule()
export class BankModule {
  static readonly deposit = BankDepositProviderComponent;
  static readonly withdraw = BankWithdrawProviderComponent;
}
