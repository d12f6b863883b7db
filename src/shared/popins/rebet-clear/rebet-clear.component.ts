import { Component, output } from '@angular/core';
import { I18nPipe } from '../../../core/translations/transforms/i18n.pipe';

/** Asks whether a bet that is placed again may replace the picks on the slip. */
@Component({
  selector: 'kq-rebet-clear',
  imports: [I18nPipe],
  host: { class: 'plain' },
  template: `
    <p>{{ 'REBET.BET_EXISTS' | i18n }}</p>
    <div class="popin-actions">
      <button type="button" class="btn" (click)="close.emit(false)">{{ 'COMMON.CANCEL' | i18n }}</button>
      <button type="button" class="btn primary" (click)="close.emit(true)">{{ 'BET.REBET' | i18n }}</button>
    </div>
  `,
})
export class RebetClearComponent {
  readonly close = output<boolean>();
}
