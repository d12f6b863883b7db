import { Component } from '@angular/core';
import { SideOffersComponent } from './side-offers.component';

/** What stands below the bet slip on wide screens. */
@Component({
  selector: 'kq-sport-sidebar',
  imports: [SideOffersComponent],
  template: `
    <!-- Out of sight on small screens: there it is never loaded. -->
    @defer (on viewport) {
      <kq-side-offers />
    } @placeholder {
      <p class="place"></p>
    }
  `,
  styles: `
    @layer components {
      .place {
        min-block-size: 10rem;
      }
      @media (max-width: 1023px) {
        :host {
          display: none;
        }
      }
    }
  `,
})
export class SportSidebarComponent {}
