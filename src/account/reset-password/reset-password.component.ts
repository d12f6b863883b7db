import { Component } from '@angular/core';
import { I18nPipe } from '../../core/translations/transforms/i18n.pipe';
import { AccountContentComponent } from '../../shared/account-page/account-content.component';
import { AccountHeaderComponent } from '../../shared/account-page/account-header.component';
import { AccountUpdatePasswordComponent } from '../password/account-update-password.component';

/** Where a customer whose password has run out must choose another. */
@Component({
  selector: 'kq-reset-password',
  imports: [AccountContentComponent, AccountHeaderComponent, AccountUpdatePasswordComponent, I18nPipe],
  template: `
    <kq-account-header icon="kq-my-informations">{{ 'ACCOUNT.TITLE.RESET_PASSWORD' | i18n }}</kq-account-header>
    <kq-account-content><kq-account-update-password resetMode /></kq-account-content>
  `,
})
export class ResetPasswordComponent {}
