import { NgModule } from '@angular/core';
import { NiubizDepositProviderComponent } from './niubiz-deposit-provider.component';
import { NiubizWithdrawProviderComponent } from './niubiz-withdraw-provider.component';

@NgModule()
export class NiubizModule {
  static readonly deposit = NiubizDepositProviderComponent;
  static readonly withdraw = NiubizWithdrawProviderComponent;
}
