import { Component, input, output } from '@angular/core';
import { I18nPipe } from '../../../core/translations/transforms/i18n.pipe';

/** A ready-made popin: texts that are translated already, and a button. */
@Component({
  selector: 'kq-generic-content',
  imports: [I18nPipe],
  host: { class: 'plain capitals narrow' },
  template: `
    @if (title(); as title) {
      <h3>{{ title }}</h3>
    }
    @if (icon(); as icon) {
      <i class="icon {{ icon }}" aria-hidden="true"></i>
    }
    @if (text(); as text) {
      <p>{{ text }}</p>
    }
    @if (subText(); as subText) {
      <p class="hint">{{ subText }}</p>
    }
    @if (okButton()) {
      <div class="popin-actions">
        <button type="button" class="btn primary" (click)="close.emit(true)">
          {{ okButtonTranslationKey() | i18n }}
        </button>
      </div>
    }
  `,
})
export class GenericContentComponent {
  readonly title = input<string>();
  readonly icon = input<string>();
  readonly text = input<string>();
  readonly subText = input<string>();
  readonly okButton = input<boolean>();
  readonly okButtonTranslationKey = input('COMMON.OK');
  readonly close = output<true>();
}
