import { Component, inject, viewChild } from '@angular/core';
import { preventDefault } from '../../core/browser/prevent-default';
import { I18nPipe } from '../../core/translations/transforms/i18n.pipe';
import { KycProfileStatus } from '../../core/wire/customer';
import { MarkupDirective } from '../../shared/foreign/markup.directive';
import { KeepFocusDirective } from '../../shared/popins/focus/keep-focus.directive';
import { KycNoticesService } from './kyc-notices.service';

/** Where the check of the customer's identity stands: a banner above the page, and a dialog. */
@Component({
  selector: 'kq-kyc-notices',
  host: { '(document:keydown.escape)': 'escape($event)' },
  imports: [I18nPipe, KeepFocusDirective, MarkupDirective],
  providers: [KycNoticesService],
  templateUrl: './kyc-notices.component.html',
  styleUrl: './kyc-notices.component.css',
})
export class KycNoticesComponent {
  protected readonly notices = inject(KycNoticesService);
  protected readonly rejected = KycProfileStatus.Rejected;
  private readonly dialog = viewChild(KeepFocusDirective);

  /** Closing it counts as having read it: only when it is what the customer sees. */
  protected escape(event: Event): void {
    if (event.defaultPrevented || !this.dialog()?.isTop) return;
    preventDefault(event);
    this.notices.closeModal();
  }
}
