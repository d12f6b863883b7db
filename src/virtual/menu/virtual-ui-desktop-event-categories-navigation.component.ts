import { Component, input } from '@angular/core';
import { RouterLink } from '@angular/router';
import { I18nPipe } from '../../core/translations/transforms/i18n.pipe';
import type { EntryPoint } from '../../core/wire/catalogue';
import { ShowCurrentDirective } from './show-current.directive';
import { gameAddress } from '../../shared/virtual/virtual-games';
import { EntrypointIconComponent } from '../../shared/widgets/entrypoint-icon/entrypoint-icon.component';

/** All virtual games in a row, for wide screens. */
@Component({
  selector: 'kq-virtual-ui-desktop-event-categories-navigation',
  imports: [EntrypointIconComponent, I18nPipe, RouterLink, ShowCurrentDirective],
  template: `
    <nav class="card pulled one-line" [kqShowCurrent]="current()" [attr.aria-label]="'VIRTUAL.GAMES' | i18n">
      @for (game of games(); track game.id) {
        <a
          class="entrypoint"
          [routerLink]="gameAddress(game.id)"
          [class.active]="game.id === current()"
          [attr.aria-current]="game.id === current() ? 'page' : null"
        >
          <kq-entrypoint-icon [entryPointId]="game.id" />{{ game.name }}
        </a>
      }
    </nav>
  `,
  styles: `
    @layer components {
      :host {
        min-inline-size: 0;
      }
      nav {
        gap: 0.125rem;
        padding: 0.25rem;
      }
      .entrypoint {
        flex: 0 0 5.75rem;
        font-stretch: 88%;
      }
    }
  `,
  styleUrl: './entrypoint.css',
})
export class VirtualUiDesktopEventCategoriesNavigationComponent {
  readonly games = input.required<readonly EntryPoint[]>();
  /** The game of the page. */
  readonly current = input<number>();
  protected readonly gameAddress = gameAddress;
}
