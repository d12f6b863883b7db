import { Component, signal } from '@angular/core';
import { RouterLink, RouterLinkActive } from '@angular/router';
import { I18nPipe } from '../../core/translations/transforms/i18n.pipe';

const PAGES = [
  { text: 'HORSERACING.ABOUT.RACETYPES', link: '/horseracing/about/race-types' },
  { text: 'HORSERACING.ABOUT.BETTYPESGUIDE', link: '/horseracing/about/bettypes-guide' },
  { text: 'HORSERACING.ABOUT.HOWTOBET', link: '/horseracing/about/howto-bet' },
];

/** The pages of the help. Up to 1023 px they open at a tap, and a choice folds them again. */
@Component({
  selector: 'kq-table-contents',
  imports: [I18nPipe, RouterLink, RouterLinkActive],
  template: `
    <nav class="card" [attr.aria-label]="'MENU.HORSERACING.HOWTOBET' | i18n">
      <button type="button" class="row" [attr.aria-expanded]="showLinks()" (click)="onClickShowLinks()">
        <i class="icon kq-help" aria-hidden="true"></i>{{ 'MENU.HORSERACING.HOWTOBET' | i18n }}
        <i class="icon kq-arrow-down" [class.active]="showLinks()" aria-hidden="true"></i>
      </button>
      <p><i class="icon kq-help" aria-hidden="true"></i>{{ 'MENU.HORSERACING.HOWTOBET' | i18n }}</p>
      <ul [class.show]="showLinks()">
        @for (page of pages; track page.link) {
          <li>
            <a
              class="row"
              [routerLink]="page.link"
              routerLinkActive="is-active"
              ariaCurrentWhenActive="page"
              (click)="showLinks.set(false)"
            >
              {{ page.text | i18n }}<i class="icon kq-full-right-arrow" aria-hidden="true"></i>
            </a>
          </li>
        }
      </ul>
    </nav>
  `,
  styleUrls: ['../../shared/widgets/menu-row.css', './side-menu.css', './table-contents.component.css'],
})
export class HorseracingTableContentsComponent {
  protected readonly pages = PAGES;
  protected readonly showLinks = signal(false);

  protected onClickShowLinks(): void {
    this.showLinks.update((isOpen) => !isOpen);
  }
}
