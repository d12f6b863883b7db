import { Component, inject } from '@angular/core';
import { I18nPipe } from '../../core/translations/transforms/i18n.pipe';
import { KycProfileStatus } from '../../core/wire/customer';
import { KeepFocusDirective } from '../../shared/popins/focus/keep-focus.directive';
import { KycNoticesService } from './kyc-notices.service';

/** Where the check of the customer's identity stands: a banner over the top of the page, and a dialog. */
@Component({
  selector: 'kq-kyc-notices',
  imports: [I18nPipe, KeepFocusDirective],
  providers: [KycNoticesService],
  template: `
    @if (notices.banner(); as notice) {
      <div class="banner-status {{ notice.state }}" role="status">
        <p
          [innerHTML]="
            'ACCOUNT.NOTIFICATION.KYC.' + notice.state.toUpperCase() | i18n: notice.remainingDays : notice.reason
          "
        ></p>
        <button
          type="button"
          class="icon-button"
          [attr.aria-label]="'COMMON.CLOSE' | i18n"
          (click)="notices.closeBanner()"
        >
          ×
        </button>
      </div>
    }
    @if (notices.modal(); as notice) {
      <div class="popin-layer modal" (keydown.escape)="notices.closeModal()">
        <button
          type="button"
          class="modal-close backdrop"
          tabindex="-1"
          aria-hidden="true"
          (click)="notices.closeModal()"
        ></button>
        <div class="popin modal__container" role="dialog" aria-modal="true" aria-labelledby="kyc-text" kqKeepFocus>
          <div
            id="kyc-text"
            class="modal__content"
            [innerHTML]="
              'ACCOUNT.MODAL.KYC.' + notice.state.toUpperCase() | i18n: notice.remainingDays : notice.message
            "
          ></div>
          <div class="popin-actions">
            <button type="button" class="btn close modal-close" (click)="notices.closeModal()">
              {{ 'ACCOUNT.MODAL.KYC.CLOSE' | i18n }}
            </button>
            @if (notice.state !== rejected) {
              <button type="button" class="btn primary" (click)="notices.validateAccount()">
                {{ (notice.state === 'None' ? 'ACCOUNT.MODAL.KYC.VALIDATE' : 'ACCOUNT.MODAL.KYC.COMPLETE') | i18n }}
              </button>
            }
          </div>
        </div>
      </div>
    }
  `,
  styleUrl: './kyc-notices.component.css',
})
export class KycNoticesComponent {
  protected readonly notices = inject(KycNoticesService);
  protected readonly rejected = KycProfileStatus.Rejected;
}
