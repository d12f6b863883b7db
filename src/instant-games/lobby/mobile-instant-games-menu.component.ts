import { Component, input } from '@angular/core';
import { RouterLink } from '@angular/router';
import { I18nPipe } from '../../core/translations/transforms/i18n.pipe';
import type { InstantGameCategory } from '../../core/wire/catalogue';
import { InlineSvgComponent } from '../../shared/widgets/inline-svg/inline-svg.component';

/** The categories of games above the tiles, as round buttons in a row. */
@Component({
  selector: 'kq-mobile-instant-games-menu',
  imports: [I18nPipe, InlineSvgComponent, RouterLink],
  template: `
    <a routerLink="/instant-games" [class.active]="!selectedCategoryId()" [attr.aria-current]="!selectedCategoryId()">
      <span class="icon-round"><i class="icon kq-all-games" aria-hidden="true"></i></span>
      {{ 'INSTANT-GAMES.ALL' | i18n }}
    </a>
    @for (category of categories(); track category.id) {
      <a
        [routerLink]="['/instant-games/category', category.id]"
        [class.active]="category.id === selectedCategoryId()"
        [attr.aria-current]="category.id === selectedCategoryId()"
      >
        <span class="icon-round">
          <kq-inline-svg [src]="category.iconUrl" />
          @if (category.hasNew) {
            <span class="new">NEW</span>
          }
        </span>
        {{ category.name }}
      </a>
    }
  `,
  styles: `
    @layer components {
      :host {
        gap: 0.25rem;
        margin-inline: calc(var(--gutter) * -1);
        padding-inline: var(--gutter);
        padding-block-start: 0.25rem;
      }
      a {
        flex: none;
        inline-size: 4.75rem;
        display: grid;
        justify-items: center;
        align-content: start;
        gap: 0.3125rem;
        font-size: var(--text-xs);
        text-align: center;
        line-height: 1.2;
      }
      .icon-round {
        position: relative;
        display: grid;
        place-items: center;
        inline-size: 3rem;
        block-size: 3rem;
        border-radius: 50%;
        background: var(--surface-card);
      }
      kq-inline-svg {
        inline-size: 1.5rem;
        block-size: 1.5rem;
      }
      .active {
        font-weight: var(--strong);
      }
      .active .icon-round {
        background: var(--text);
        color: var(--surface-card);
      }
      .new {
        position: absolute;
        inset-block-start: -0.25rem;
        inset-inline-start: 1.875rem;
      }
    }
  `,
  host: { class: 'pulled', role: 'navigation' },
})
export class MobileInstantGamesMenuComponent {
  readonly categories = input.required<readonly InstantGameCategory[]>();
  /** 0 for all games. */
  readonly selectedCategoryId = input.required<number>();
}
