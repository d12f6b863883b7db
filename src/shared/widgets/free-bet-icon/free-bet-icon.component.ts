import { Component } from '@angular/core';

/** Marks what belongs to a free bet. */
@Component({
  selector: 'kq-free-bet-icon',
  template: `<i class="icon kq-free-bet" aria-hidden="true"></i>`,
  styles: `
    @layer components {
      :host {
        display: inline-grid;
        vertical-align: -0.1875em;
      }
      .icon {
        inline-size: 1.25em;
        block-size: 1.25em;
      }
    }
  `,
})
export class FreeBetIconComponent {}
