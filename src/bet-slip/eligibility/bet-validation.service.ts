import { inject, Injectable, InjectionToken } from '@angular/core';
import { LiveCustomerService } from '../../auth/session/live-customer.service';
import { MessageService } from '../../core/popins/message.service';
import { toUnits } from '../../core/money/smallest-units';

/** Decides whether a stake can be paid, and says why when it cannot. Each front-end may answer in its own way. */
export interface BetValidation {
  canPlaceBet(stake: number, useFreeBet: boolean): boolean;
}

@Injectable({ providedIn: 'root' })
export class CustomerBetValidationService implements BetValidation {
  /** The balance that the header shows: money that was just won can be staked at once. */
  private readonly customer = inject(LiveCustomerService).customer;
  private readonly messages = inject(MessageService);

  canPlaceBet(stake: number, useFreeBet: boolean): boolean {
    const { balance = 0, freeBalance = 0 } = this.customer() ?? {};
    if (toUnits(useFreeBet ? freeBalance : balance) >= toUnits(stake)) return true;
    void this.showShortage(useFreeBet);
    return false;
  }

  private async showShortage(isFreeBet: boolean): Promise<void> {
    const { BalanceNotEnoughComponent } =
      await import('../../shared/popins/balance-not-enough/balance-not-enough.component');
    this.messages.sendComponentMessage(BalanceNotEnoughComponent, {
      titleTranslation: 'POPIN.BALANCE_NOT_ENOUGH.TITLE',
      bodyTranslation: isFreeBet ? 'POPIN.FREE_BALANCE_NOT_ENOUGH' : 'POPIN.BALANCE_NOT_ENOUGH',
      isFreeBet,
    });
  }
}

export const BetValidationService = new InjectionToken<BetValidation>('BetValidationService', {
  providedIn: 'root',
  factory: () => inject(CustomerBetValidationService),
});
