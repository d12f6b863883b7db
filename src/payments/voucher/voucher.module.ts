import { NgModule } from '@angular/core';
import { VoucherDepositProviderComponent } from './voucher-deposit-provider.component';

@NgModule()
export class VoucherModule {
  static readonly deposit = VoucherDepositProviderComponent;
}
