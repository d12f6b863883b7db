import { Component, input } from '@angular/core';

/** The title of an account page: `<kq-account-header icon="kq-deposit">…</kq-account-header>`. */
@Component({
  selector: 'kq-account-header',
  template: `
    <h1><i class="icon" [class]="icon()" aria-hidden="true"></i><ng-content /></h1>
    <ng-content select="[beside-title]" />
  `,
  styles: `
    @layer components {
      :host {
        display: flex;
        align-items: center;
        justify-content: space-between;
        flex-wrap: wrap;
        gap: var(--space-3);
        margin-block-end: var(--space-3);
      }
      h1 {
        display: flex;
        align-items: center;
        gap: 0.5rem;
        font-size: var(--text-xl);
      }
      .icon {
        flex: none;
        inline-size: var(--icon-lg);
        block-size: var(--icon-lg);
      }
    }
  `,
})
export class AccountHeaderComponent {
  readonly icon = input.required<string>();
}
