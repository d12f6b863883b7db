import { Component } from '@angular/core';

/** The body of an account page: its cards, one below the other. */
@Component({
  selector: 'kq-account-content',
  template: `<ng-content />`,
  styles: `
    @layer components {
      :host {
        display: grid;
        grid-template-columns: minmax(0, 1fr);
        gap: var(--space-3);
        border-radius: var(--radius-card);
      }
    }
  `,
})
export class AccountContentComponent {}
