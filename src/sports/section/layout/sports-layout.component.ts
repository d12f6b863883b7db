import { Component } from '@angular/core';
import { RouterOutlet } from '@angular/router';
import { BetSlipHostComponent } from '../../../bet-slip/host/bet-slip-host.component';

/** A page of the sports section, with the bet slip at its end. */
@Component({
  selector: 'kq-sports-layout',
  imports: [BetSlipHostComponent, RouterOutlet],
  template: `
    <div class="layout">
      <div class="page"><router-outlet /></div>
      <kq-bet-slip-host />
    </div>
  `,
  styles: `
    @layer components {
      /* The frame keeps the page off the edges already. */
      .layout {
        padding-inline: 0;
        padding-block-start: 0;
      }
      .page {
        min-inline-size: 0;
      }
    }
  `,
})
export class SportsLayoutComponent {}
