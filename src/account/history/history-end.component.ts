import { afterRenderEffect, Component, computed, DOCUMENT, ElementRef, inject, input } from '@angular/core';
import type { LoadedPages } from '../../core/loading/load-pages';
import { I18nPipe } from '../../core/translations/transforms/i18n.pipe';
import { ErrorComponent } from '../../shared/widgets/error/error.component';
import { LoadStateComponent } from '../../shared/widgets/load-state/load-state.component';

/** Stands below a history: the way to the next page, what went wrong, or that there is nothing (more). */
@Component({
  selector: 'kq-history-end',
  imports: [ErrorComponent, I18nPipe, LoadStateComponent],
  template: `
    @if (isComplete()) {
      @if (of().value()?.length) {
        @if (lastWord(); as text) {
          <p>{{ text | i18n }}</p>
        }
      } @else if (nothing(); as text) {
        <p><i class="icon kq-cross" aria-hidden="true"></i>{{ text | i18n }}</p>
      } @else {
        <kq-error error="noHistory" />
      }
    }
    <kq-load-state [of]="of()" />
  `,
  styles: `
    @layer components {
      :host {
        display: block;
        outline: none;
      }
      p {
        display: flex;
        align-items: center;
        justify-content: center;
        gap: var(--space-2);
        padding: var(--space-4);
        color: var(--text-muted);
        font-size: var(--text-sm);
        text-align: center;
      }
    }
  `,
  host: { tabindex: '-1', '(click)': 'hasFocus = true' },
})
export class HistoryEndComponent {
  readonly of = input.required<LoadedPages<unknown>>();
  /** Below the last entry. */
  readonly lastWord = input<string>();
  /** In place of a list without entries. */
  readonly nothing = input<string>();

  protected readonly isComplete = computed(() => {
    const pages = this.of();
    return !!pages.value() && !pages.hasMore() && !pages.isLoading() && !pages.error();
  });
  protected hasFocus = false;

  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const document = inject(DOCUMENT);
    // The button that was pressed may be gone with the last page. The next key goes on from here, not from the top.
    afterRenderEffect({
      write: () => {
        if (this.of().isLoading() || !this.hasFocus) return;
        this.hasFocus = false;
        if (document.activeElement === document.body) element.focus({ preventScroll: true });
      },
    });
  }
}
