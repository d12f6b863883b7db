import { Component, input, signal } from '@angular/core';
import { I18nPipe } from '../../core/translations/transforms/i18n.pipe';
import { ContentComponent } from '../../shared/templates/content.component';

/** The rules of a game, as the operator has written them. They load when somebody wants to read them. */
@Component({
  selector: 'kq-game-rules',
  imports: [ContentComponent, I18nPipe],
  template: `
    <button type="button" [attr.aria-expanded]="isOpen()" (click)="isOpen.set(!isOpen())">
      {{ heading() | i18n }}<i class="icon kq-arrow-down" aria-hidden="true"></i>
    </button>
    @if (isOpen()) {
      <kq-content [name]="content()" />
    }
  `,
  styles: `
    @layer components {
      button {
        display: flex;
        align-items: center;
        justify-content: center;
        gap: var(--space-2);
        inline-size: 100%;
        min-block-size: var(--tap);
        font-weight: var(--medium);
      }
      .icon {
        inline-size: 0.75rem;
        transition: rotate var(--quick);
      }
      [aria-expanded='true'] .icon {
        rotate: 180deg;
      }
      kq-content {
        display: block;
        padding: 0 var(--space-4) var(--space-4);
      }
      /* The page's own title stands on the bar already. */
      kq-content ::ng-deep kq-about-header {
        display: none;
      }
    }
  `,
  host: { class: 'card' },
})
export class GameRulesComponent {
  readonly content = input.required<string>();
  readonly heading = input('INSTANT-GAMES.ROULETTE.RULES');
  protected readonly isOpen = signal(false);
}
