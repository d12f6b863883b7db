import { Component, input, output } from '@angular/core';
import { I18nPipe } from '../../../core/translations/transforms/i18n.pipe';

/** How many numbers the quick pick is to give. */
@Component({
  selector: 'kq-multiple-flash',
  imports: [I18nPipe],
  host: { class: 'plain' },
  template: `
    <h3><i class="icon kq-flash" aria-hidden="true"></i>{{ 'DRAW_GAMES.FLASH_MULTIPLES' | i18n }}</h3>
    <div class="sizes">
      @for (size of multipleFlashNumbers(); track size) {
        <button type="button" class="btn" (click)="close.emit({ flashNumber: size })">
          {{ size }} {{ 'DRAW_GAMES.NUMBER' | i18n }}
        </button>
      }
    </div>
  `,
  styles: `
    @layer components {
      h3 {
        gap: 0.5rem;
      }
      .sizes {
        display: grid;
        gap: var(--space-2);
      }
    }
  `,
})
export class MultipleFlashComponent {
  readonly multipleFlashNumbers = input.required<readonly number[]>();
  readonly close = output<{ flashNumber: number }>();
}
