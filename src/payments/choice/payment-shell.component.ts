import { Component, ElementRef, inject, input, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { RouterOutlet } from '@angular/router';
import { BroadcastingService } from '../../core/broadcasts/broadcasting.service';
import { AccountContentComponent } from '../../shared/account-page/account-content.component';
import { AccountHeaderComponent } from '../../shared/account-page/account-header.component';

/** The title of everything about money in or out, above the list or a provider's page. */
@Component({
  selector: 'kq-payment-shell',
  imports: [AccountContentComponent, AccountHeaderComponent, RouterOutlet],
  template: `
    <kq-account-header #header [icon]="icon()"><ng-content /></kq-account-header>
    <kq-account-content><router-outlet /></kq-account-content>
  `,
  styles: `
    @layer components {
      kq-account-header {
        /* Below the bar of phones. */
        scroll-margin-block-start: 4.5rem;
      }
      /* It would have a gap of its own. */
      router-outlet {
        display: none;
      }
    }
  `,
})
export class PaymentShellComponent {
  readonly icon = input.required<string>();
  private readonly header = viewChild.required<string, ElementRef<HTMLElement>>('header', { read: ElementRef });

  constructor() {
    inject(BroadcastingService)
      .register('payment-provider-scroll-to-top')
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.header().nativeElement.scrollIntoView({ block: 'nearest' }));
  }
}
