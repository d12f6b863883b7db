import { NgModule } from '@angular/core';
import { DepositProviderPartnerComponent } from './deposit-provider-partner.component';
import { GenericDepositProviderComponent } from './generic-deposit-provider.component';
import { GenericWithdrawProviderComponent } from './generic-withdraw-provider.component';

@NgModule()
export class GenericProviderModule {
  static readonly deposit = GenericDepositProviderComponent;
  static readonly withdraw = GenericWithdrawProviderComponent;
  static readonly depositPartner = DepositProviderPartnerComponent;
}
