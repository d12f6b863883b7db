import { Component, computed, inject, input, output } from '@angular/core';
import { RouterLink } from '@angular/router';
import { NatifToken, OperatorConfigurationToken } from '../../core/configuration/tokens';
import { I18nPipe } from '../../core/translations/transforms/i18n.pipe';
import { currentAddress } from '../../core/routing/current-address';
import { isCurrent, navigationEntries } from './navigation-entries';

/** The links of the main navigation: tiles in the drawer of narrow screens, a bar on wide ones. */
@Component({
  selector: 'kq-navigation-links',
  imports: [RouterLink, I18nPipe],
  template: `
    @for (entry of entries(); track entry.id) {
      @if (entry.outside) {
        <a [class]="entry.classes" [href]="entry.link" target="_blank" rel="noopener">
          <i class="icon {{ entry.icon }}" aria-hidden="true"></i>{{ entry.label | i18n }}
        </a>
      } @else {
        <a
          [class]="entry.classes"
          [class.is-active]="entry.isCurrent"
          [attr.aria-current]="entry.isCurrent && entry.current !== 'always' ? 'page' : null"
          [routerLink]="entry.link"
          (click)="navigated.emit()"
        >
          <i class="icon {{ entry.icon }}" aria-hidden="true"></i>{{ entry.label | i18n }}
          @if (entry.isNew) {
            <span class="new">NEW</span>
          }
          @if (entry.wideTile) {
            <i class="icon kq-full-right-arrow" aria-hidden="true"></i>
          }
        </a>
      }
    }
  `,
  styleUrl: './navigation-links.component.css',
})
export class NavigationLinksComponent {
  private readonly operator = inject(OperatorConfigurationToken);
  private readonly isNatif = inject(NatifToken);
  private readonly address = currentAddress();

  readonly screen = input.required<'narrow' | 'wide'>();
  /** A link of the application was followed. */
  readonly navigated = output();

  private readonly offered = computed(() => navigationEntries(this.operator, this.screen(), this.isNatif));

  protected readonly entries = computed(() => {
    const tile = this.screen() === 'narrow' ? 'tile ' : '';
    return this.offered().map((entry, index) => {
      const wideTile = !!tile && !!entry.account && index === 0;
      const hooks = [wideTile && 'wide', entry.first && 'first', entry.isNew && 'has-new'].filter(Boolean).join(' ');
      return { ...entry, wideTile, classes: tile + hooks, isCurrent: isCurrent(entry, this.address()) };
    });
  });
}
