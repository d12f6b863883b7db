import { Component } from '@angular/core';
import { CouponLinksComponent } from './coupon-links.component';

/** The programmes to print. */
@Component({
  selector: 'kq-races-program',
  imports: [CouponLinksComponent],
  template: `<kq-coupon-links type="Odds" />`,
  styleUrl: './coupon-page.css',
})
export class RacesProgramComponent {}
