import { Component, DOCUMENT, ElementRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { CustomerAuthService } from '../../auth/session/customer-auth.service';

/** Lets the operator's contents speak to customers alone ("customer-connect") or to visitors alone ("customer-not-connect"). */
@Component({ selector: 'kq-customer-state-class', template: '' })
export class CustomerStateClassComponent {
  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const style = host.querySelector('style') ?? host.appendChild(inject(DOCUMENT).createElement('style'));
    inject(CustomerAuthService)
      .me$.pipe(takeUntilDestroyed())
      .subscribe((customer) => {
        style.textContent = `.${customer ? 'customer-not-connect' : 'customer-connect'} { display : none;}`;
      });
  }
}
