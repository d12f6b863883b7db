import { Component, input, output } from '@angular/core';
import { I18nPipe } from '../../../core/translations/transforms/i18n.pipe';

/** Asked before something that uses much mobile data. */
@Component({
  selector: 'kq-warning-data',
  imports: [I18nPipe],
  host: { class: 'plain' },
  template: `
    <h3>{{ title() | i18n }}</h3>
    <p>{{ messageKey() | i18n }}</p>
    <div class="popin-actions">
      <button type="button" class="btn" (click)="close.emit(false)">{{ 'COMMON.RETURN' | i18n }}</button>
      <button type="button" class="btn primary" (click)="close.emit(true)">{{ 'COMMON.OK' | i18n }}</button>
    </div>
  `,
})
export class WarningDataComponent {
  readonly title = input('COMMON.WARNING');
  readonly messageKey = input<string>();
  readonly close = output<boolean>();
}
