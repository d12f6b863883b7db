import { Component, inject, input } from '@angular/core';
import { BroadcastingService } from '../../core/broadcasts/broadcasting.service';
import { I18nPipe } from '../../core/translations/transforms/i18n.pipe';

/** Makes all pairs of the single numbers on the slip. The page of the draw shows them. */
@Component({
  selector: 'kq-borlette-buttons',
  imports: [I18nPipe],
  template: `
    @for (one of offers; track one.type) {
      <button type="button" class="btn" (click)="open(one.type)">
        {{ one.label | i18n }} {{ 'DRAW_GAMES.BORLETTE.AUTO' | i18n }}
      </button>
    }
  `,
  styles: `
    @layer components {
      :host {
        display: grid;
        grid-template-columns: 1fr 1fr;
        gap: var(--space-2);
        padding: var(--space-2) var(--space-4);
      }
    }
  `,
})
export class BorletteButtonsComponent {
  readonly numbers = input.required<readonly string[]>();
  private readonly broadcasts = inject(BroadcastingService);
  protected readonly offers = [
    { type: 'Loto4', label: 'DRAW_GAMES.BORLETTE.LABEL.LOTO4' },
    { type: 'Mariage', label: 'DRAW_GAMES.BORLETTE.LABEL.MARIAGE' },
  ] as const;

  protected open(type: 'Loto4' | 'Mariage'): void {
    this.broadcasts.broadcast('BorletteModal', { type, numbers: [...this.numbers()] });
  }
}
