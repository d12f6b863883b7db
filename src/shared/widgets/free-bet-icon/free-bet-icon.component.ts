import { Component } from '@angular/core';

/** Marks what belongs to a free bet. */
@Component({
  selector: 'kq-free-bet-icon',
  template: `<i class="icon kq-free-bet" aria-hidden="true"></i>`,
  styles: `
    @layer components {
      :host {
        display: inline-grid;
        place-items: center;
        inline-size: 14px;
        block-size: 14px;
        border-radius: 50%;
        background: var(--bonus);
        color: var(--on-bonus);
      }
      .icon {
        inline-size: 0.7em;
        block-size: 0.7em;
      }
    }
  `,
})
export class FreeBetIconComponent {}
