import { UpperCasePipe } from '@angular/common';
import { Component, input } from '@angular/core';
import { I18nPipe } from '../../../core/translations/transforms/i18n.pipe';
import type { LoyaltyLevel } from '../../../core/wire/customer';

/** The customer has reached a new loyalty level. */
@Component({
  selector: 'kq-loyalty-status-notification',
  imports: [I18nPipe, UpperCasePipe],
  template: `
    @if (newLoyaltyStatus(); as status) {
      <h3>{{ 'NOTIFS.CONGRATULATIONS' | i18n | uppercase }}</h3>
      <p>{{ 'NOTIFS.LOYALTY.RANK_UP' | i18n }}</p>
      <div class="level">
        <i class="icon kq-loyalty-background" aria-hidden="true"></i>
        <img [src]="status.icon" [alt]="status.name" width="96" height="96" />
      </div>
      <p class="name">{{ status.name | uppercase }}</p>
    }
  `,
  styles: `
    @layer components {
      :host {
        display: grid;
        justify-items: center;
        gap: var(--space-3);
        text-align: center;
      }
      /* The popin has no padding at its sides, and its cross stands in the corner. */
      h3,
      p {
        padding-inline: 3.75rem;
      }
      .level {
        display: grid;
        place-items: center;
      }
      .level > * {
        grid-area: 1 / 1;
      }
      .level .icon {
        inline-size: 160px;
        block-size: 160px;
        color: var(--bonus);
      }
      .name {
        font-size: var(--text-xl);
        font-weight: var(--strong);
      }
    }
  `,
})
export class LoyaltyStatusNotificationComponent {
  readonly newLoyaltyStatus = input<LoyaltyLevel>();
}
