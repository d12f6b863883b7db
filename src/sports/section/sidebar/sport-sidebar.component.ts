import { Component } from '@angular/core';
import { BetSlipHostComponent } from '../../../bet-slip/host/bet-slip-host.component';

/** The bet slip, and what else stands beside a page of the sports. */
@Component({
  selector: 'kq-sport-sidebar',
  imports: [BetSlipHostComponent],
  template: `<kq-bet-slip-host />`,
})
export class SportSidebarComponent {}
