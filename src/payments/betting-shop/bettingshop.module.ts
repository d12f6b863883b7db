import { NgModule } from '@angular/core';
import { BettingShopDepositProviderComponent } from './betting-shop-deposit-provider.component';
import { BettingShopWithdrawProviderComponent } from './betting-shop-withdraw-provider.component';

@NgModule()
export class BettingshopModule {
  static readonly deposit = BettingShopDepositProviderComponent;
  static readonly withdraw = BettingShopWithdrawProviderComponent;
}
