import { Component, input, model } from '@angular/core';
import { I18nPipe } from '../../core/translations/transforms/i18n.pipe';

/** The tokens to choose from. */
@Component({
  selector: 'kq-token-strip',
  imports: [I18nPipe],
  template: `
    @for (value of values(); track value) {
      <button
        type="button"
        class="token"
        [class.selected]="value === chosen()"
        [attr.aria-pressed]="value === chosen()"
        [attr.aria-label]="'INSTANT-GAMES.TOKEN' | i18n: value"
        (click)="chosen.set(value)"
      >
        <img src="/assets/instant-games/tokens/{{ value }}.svg" alt="" width="34" height="34" />
      </button>
    }
  `,
  styleUrl: './tokens.css',
  host: { role: 'group' },
})
export class TokenStripComponent {
  readonly values = input.required<readonly number[]>();
  readonly chosen = model<number>();
}
