import { Component, computed, input } from '@angular/core';
import { I18nPipe } from '../../core/translations/transforms/i18n.pipe';
import type { CustomerInfo } from '../../core/wire/customer';
import { CashierComponent } from '../../shared/account-page/cashier.component';
import { CurrencyComponent } from '../../shared/widgets/currency/currency.component';
import { writeRemainingTime } from './remaining-time';

/** Why money has to stay for now. Several reasons may hold at once. */
@Component({
  selector: 'kq-withdrawal-refusal',
  imports: [CashierComponent, CurrencyComponent, I18nPipe],
  templateUrl: './withdrawal-refusal.component.html',
  styleUrl: './withdrawal-refusal.component.css',
})
export class WithdrawalRefusalComponent {
  readonly customer = input.required<Pick<CustomerInfo, 'withdrawalInformation' | 'withdrawalsAllowed'>>();

  protected readonly information = computed(() => this.customer().withdrawalInformation);
  protected readonly reasons = computed(() => {
    const { withdrawalBetAmountReached, hasPendingWithdrawal, withdrawalDelayOver, ...rest } = this.information();
    const { maxWithdrawalAmountAvailable, retentionBasedOnWinnings, remainingDelayInSeconds } = rest;
    const waits = withdrawalBetAmountReached && !withdrawalDelayOver && !hasPendingWithdrawal;
    const reasons = {
      hasBetTooLittle: !withdrawalBetAmountReached,
      isPending: hasPendingWithdrawal,
      remaining: waits ? writeRemainingTime(remainingDelayInSeconds) : null,
      hasNoWinnings: !maxWithdrawalAmountAvailable && retentionBasedOnWinnings,
    };
    // Whatever the platform does not say: there is always a reason, and somebody to ask.
    const isOther = !Object.values(reasons).some(Boolean);
    return { ...reasons, isClosed: !this.customer().withdrawalsAllowed || isOther };
  });
}
