import { Component, input } from '@angular/core';
import { I18nPipe } from '../../core/translations/transforms/i18n.pipe';
import type { BetState, InstantGameState } from '../../core/wire/enumerations';

/** What became of a bet or of a round of a game. */
@Component({
  selector: 'kq-bet-state',
  imports: [I18nPipe],
  template: `{{ 'BETSTATE.' + state() | i18n }}`,
  styleUrl: './state-colour.css',
  host: { '[class]': '"badge " + state().toLowerCase()' },
})
export class BetStateComponent {
  readonly state = input.required<BetState | InstantGameState>();
}
