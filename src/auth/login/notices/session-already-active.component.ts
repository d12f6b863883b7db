import { Component, input, output } from '@angular/core';
import { I18nPipe } from '../../../core/translations/transforms/i18n.pipe';

/** The customer is logged in on another device. Yes ends that session. */
@Component({
  selector: 'kq-session-already-active',
  imports: [I18nPipe],
  host: { class: 'plain' },
  template: `
    <h3>{{ 'LOGIN.SESSION_ALREADY_ACTIVE.TITLE' | i18n }}</h3>
    <p>{{ 'LOGIN.SESSION_ALREADY_ACTIVE.TEXT' | i18n: device() }}</p>
    <div class="popin-actions">
      <button type="button" class="btn" (click)="close.emit(false)">{{ 'COMMON.NO' | i18n }}</button>
      <button type="button" class="btn primary" (click)="close.emit(true)">{{ 'COMMON.YES' | i18n }}</button>
    </div>
  `,
})
export class SessionAlreadyActiveComponent {
  readonly device = input<string>();
  readonly close = output<boolean>();
}
