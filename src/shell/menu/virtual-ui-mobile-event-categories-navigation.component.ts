import { Component, inject, input, output } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router, RouterLink } from '@angular/router';
import { pageStarts } from '../../core/routing/page-changes';
import { I18nPipe } from '../../core/translations/transforms/i18n.pipe';
import { SheetComponent } from '../../shared/popins/sheet/sheet.component';
import { gameAddress, virtualGames } from '../../shared/virtual/virtual-games';
import { EntrypointIconComponent } from '../../shared/widgets/entrypoint-icon/entrypoint-icon.component';
import { LoadStateComponent } from '../../shared/widgets/load-state/load-state.component';

/** All virtual games over the page, on small and medium screens. */
@Component({
  selector: 'kq-virtual-ui-mobile-event-categories-navigation',
  imports: [EntrypointIconComponent, I18nPipe, LoadStateComponent, RouterLink, SheetComponent],
  template: `
    @if (open()) {
      <kq-sheet [label]="'MENU.ALL_VIRTUALS' | i18n" (closed)="close.emit()">
        <div class="menu">
          <h2>{{ 'MENU.ALL_VIRTUALS' | i18n }}</h2>
          <div class="games">
            @for (game of menu.games.value(); track game.id) {
              <a
                [routerLink]="gameAddress(game.id)"
                [attr.aria-current]="game.id === menu.current() ? 'page' : null"
                (click)="close.emit()"
              >
                <kq-entrypoint-icon [entryPointId]="game.id" />{{ game.name }}
              </a>
            }
          </div>
          <kq-load-state [of]="menu.games" />
          <button type="button" class="icon-button" [attr.aria-label]="'COMMON.CLOSE' | i18n" (click)="close.emit()">
            <i class="icon kq-cross" aria-hidden="true"></i>
          </button>
        </div>
      </kq-sheet>
    }
  `,
  styles: `
    @layer components {
      .menu {
        display: grid;
        gap: var(--space-3);
        min-block-size: 23dvh;
        padding: var(--space-5) var(--space-3) calc(var(--space-3) + env(safe-area-inset-bottom));
      }
      h2 {
        font-size: var(--text-lg);
      }
      .games {
        display: grid;
        grid-template-columns: repeat(auto-fill, minmax(4.25rem, 1fr));
        gap: 0.25rem;
      }
      a {
        display: grid;
        justify-items: center;
        align-content: center;
        gap: 0.25rem;
        min-block-size: 78px;
        border-radius: var(--radius-control);
        font-size: var(--text-xs);
        line-height: 1.15;
        text-align: center;
        overflow-wrap: anywhere;
      }
      a[aria-current] {
        background: var(--price);
        font-weight: var(--strong);
      }
      kq-entrypoint-icon {
        inline-size: var(--icon-lg);
        block-size: var(--icon-lg);
      }
      .icon-button {
        position: sticky;
        inset-block-end: 0;
        justify-self: center;
        border-radius: 50%;
        background: var(--price);
      }
    }
  `,
})
export class VirtualUiMobileEventCategoriesNavigationComponent {
  readonly open = input(true);
  readonly close = output();

  protected readonly menu = virtualGames('all-virtual-games');
  protected readonly gameAddress = gameAddress;

  constructor() {
    pageStarts(inject(Router))
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.close.emit());
  }
}
