import { Component, input, output } from '@angular/core';
import { I18nPipe } from '../../../core/translations/transforms/i18n.pipe';

/** A question to answer with yes or no. Its texts are translated already. */
@Component({
  selector: 'kq-customer-ask-question',
  imports: [I18nPipe],
  host: { class: 'plain' },
  template: `
    <h3>{{ title() }}</h3>
    <p>{{ text() }}</p>
    <div class="popin-actions">
      <button type="button" class="btn" (click)="close.emit(false)">{{ 'COMMON.NO' | i18n }}</button>
      <button type="button" class="btn primary" (click)="close.emit(true)">{{ 'COMMON.YES' | i18n }}</button>
    </div>
  `,
})
export class CustomerAskQuestionComponent {
  readonly title = input.required<string>();
  readonly text = input.required<string>();
  readonly close = output<boolean>();
}
