import { Component, computed, input } from '@angular/core';
import { RouterLink } from '@angular/router';
import { I18nPipe } from '../../core/translations/transforms/i18n.pipe';
import { type PaymentProvider, PaymentProviderStatus } from '../../core/wire/payments';
import type { Direction } from '../requests/payment-failure';
import { offered, pathOf, statusOf } from './provider-choice';

/** The ways to pay. Those that are closed say why. */
@Component({
  selector: 'kq-provider-list',
  imports: [I18nPipe, RouterLink],
  template: `
    <ul>
      @for (item of items(); track item.provider.providerName) {
        <li>
          @if (item.closed; as closed) {
            <div class="provider card off">
              <img [src]="item.provider.logoPath" alt="" />
              <span>{{ item.provider.providerName }}</span>
              <b class="closed">{{ closed | i18n }}</b>
            </div>
          } @else {
            <a class="provider card" [routerLink]="item.path">
              <img [src]="item.provider.logoPath" [alt]="item.provider.providerName" />
              <span aria-hidden="true">{{ item.provider.providerName }}</span>
              <i class="icon kq-arrow-right" aria-hidden="true"></i>
            </a>
          }
        </li>
      }
    </ul>
  `,
  styleUrl: './provider-list.component.css',
})
export class ProviderListComponent {
  readonly providers = input.required<readonly PaymentProvider[]>();
  readonly direction = input.required<Direction>();
  /** Whether the platform takes payments in this direction at all. */
  readonly isOpen = input.required<boolean>();

  protected readonly items = computed(() =>
    offered(this.providers(), this.direction()).map((provider) => {
      const status = statusOf(provider, this.direction());
      const isAvailable = this.isOpen() && provider.active && status === PaymentProviderStatus.Online;
      const reason = this.isOpen() ? status : PaymentProviderStatus.Offline;
      const closed = isAvailable ? null : `ACCOUNT.PROVIDER.${reason.toUpperCase()}`;
      return { provider, closed, path: pathOf(provider) };
    }),
  );
}
