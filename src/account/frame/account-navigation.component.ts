import { Component, computed, inject, output } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { RouterLink, RouterLinkActive } from '@angular/router';
import { catchError, of } from 'rxjs';
import { NavigationService } from '../../auth/session/account-pages/navigation.service';
import { CustomerAuthService } from '../../auth/session/customer-auth.service';
import { LiveCustomerService } from '../../auth/session/live-customer.service';
import { DirectMessageService } from '../../auth/session/support/direct-message.service';
import { OperatorConfigurationToken } from '../../core/configuration/tokens';
import { I18nPipe } from '../../core/translations/transforms/i18n.pipe';
import { OperatorFeature } from '../../core/wire/configuration-enumerations';
import { CurrencyComponent } from '../../shared/widgets/currency/currency.component';
import { FreeBetIconComponent } from '../../shared/widgets/free-bet-icon/free-bet-icon.component';
import { accountMenu } from './account-menu';

/** The account's menu: a page of its own on phones, beside the pages on wide screens. */
@Component({
  selector: 'kq-account-navigation',
  imports: [CurrencyComponent, FreeBetIconComponent, I18nPipe, RouterLink, RouterLinkActive],
  templateUrl: './account-navigation.component.html',
  styleUrl: './account-navigation.component.css',
})
export class AccountNavigationComponent {
  private readonly session = inject(CustomerAuthService);
  private readonly navigation = inject(NavigationService);
  private readonly operator = inject(OperatorConfigurationToken);

  /** True once the customer has logged out. */
  readonly changed = output<boolean>();

  protected readonly me = inject(LiveCustomerService).customer;
  protected readonly messages = toSignal(
    this.operator.operatorFeatures?.includes(OperatorFeature.DirectMessage)
      ? inject(DirectMessageService)
          .getDirectMessageConfig()
          .pipe(catchError(() => of(null)))
      : of(null),
  );
  protected readonly groups = computed(() =>
    accountMenu({
      operator: this.operator,
      customer: this.me() ?? null,
      canViewMessages: !!this.messages()?.canViewDirectMessages,
    }),
  );

  protected deposit(): void {
    this.navigation.goToDeposit();
  }

  protected withdrawal(): void {
    this.navigation.goToWithdrawal();
  }

  /** Some operators keep the personal details on a website of their own. */
  protected myAccount(): void {
    this.navigation.goToMyAccount();
  }

  protected logout(): void {
    this.session.logout();
    this.changed.emit(true);
  }
}
