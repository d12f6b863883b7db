import { Component } from '@angular/core';
import { BetCategoryType } from '../../core/wire/enumerations';
import { SectionFrameComponent } from '../../section-frame/section-frame.component';
import { MediaIfNotDirective } from '../../shared/directives/media-if.directive';
import { PicksInSightDirective } from '../../shared/directives/picks-in-sight';
import { DrawGamesUiDesktopEventCategoriesNavigationComponent } from './draw-games-ui-desktop-event-categories-navigation.component';

/** A page of the draws, between their menu and the bet slip. */
@Component({
  selector: 'kq-layout',
  imports: [DrawGamesUiDesktopEventCategoriesNavigationComponent, MediaIfNotDirective, SectionFrameComponent],
  template: `
    <kq-section-frame [sells]="category">
      <kq-draw-games-ui-desktop-event-categories-navigation menu *kqMediaIfNot="'md'; ssr: true" />
    </kq-section-frame>
  `,
  hostDirectives: [PicksInSightDirective],
  styles: `
    @layer components {
      @media (max-width: 699px), (max-height: 459px) {
        :host(.odds-previewer-visible) {
          --slip-icon-shift: -75px;
        }
      }
    }
  `,
})
export class DrawGamesLayoutComponent {
  protected readonly category = BetCategoryType.DrawGame;
}
