import { Component } from '@angular/core';
import { CouponLinksComponent } from './coupon-links.component';

/** The results to print. */
@Component({
  selector: 'kq-races-results-pdf',
  imports: [CouponLinksComponent],
  template: `<kq-coupon-links type="Results" />`,
  styleUrl: './coupon-page.css',
})
export class RacesResultsPdfComponent {}
