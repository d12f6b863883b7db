import { afterRenderEffect, Component, computed, ElementRef, inject, input, output } from '@angular/core';
import { I18nPipe } from '../../core/translations/transforms/i18n.pipe';
import type { ChoiceReport } from './saved-choice';

const ICONS = { success: 'kq-check-mark', warning: 'kq-waiting', error: 'kq-round-warning' };

/** Says above a page what has become of a choice, until it is clicked away. It comes into sight by itself. */
@Component({
  selector: 'kq-choice-report',
  imports: [I18nPipe],
  template: `
    @if (report(); as report) {
      <div class="message {{ report.state }}">
        <i class="icon {{ icon() }}" aria-hidden="true"></i>
        <p>{{ report.text | i18n }}</p>
        <button type="button" class="icon-button" [attr.aria-label]="'COMMON.CLOSE' | i18n">
          <i class="icon kq-cross kq-close" aria-hidden="true"></i>
        </button>
      </div>
    }
  `,
  styles: `
    @layer components {
      :host {
        display: block;
      }
      .message {
        margin-block-end: var(--space-3);
      }
    }
  `,
  host: { role: 'status', '(click)': 'report() && close.emit()' },
})
export class ChoiceReportComponent {
  readonly report = input.required<ChoiceReport | null>();
  readonly close = output();
  protected readonly icon = computed(() => ICONS[this.report()?.state ?? 'success']);

  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    afterRenderEffect(() => {
      if (this.report()) element.scrollIntoView({ block: 'center' });
    });
  }
}
