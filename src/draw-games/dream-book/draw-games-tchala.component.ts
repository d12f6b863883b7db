import { Component, ElementRef, inject, viewChild } from '@angular/core';
import { loadData } from '../../core/loading/load-data';
import { preventDefault } from '../../core/browser/prevent-default';
import { I18nPipe } from '../../core/translations/transforms/i18n.pipe';
import { ContentService } from '../../shared/templates/content.service';
import { RawTemplateComponent } from '../../shared/templates/raw/raw-template.component';
import { LoadStateComponent } from '../../shared/widgets/load-state/load-state.component';
import { findDreams } from './find-dreams';

/** The book that gives each dream a number to play. */
@Component({
  selector: 'kq-draw-games-tchala',
  imports: [I18nPipe, LoadStateComponent, RawTemplateComponent],
  template: `
    <h1 class="cdk-visually-hidden">Tchala</h1>
    <form class="input" role="search" (submit)="filter($event, search.value)">
      <input
        #search
        type="search"
        name="search"
        [placeholder]="'TCHALA.SEARCH' | i18n"
        [attr.aria-label]="'TCHALA.SEARCH' | i18n"
      />
      <button class="icon-button" [attr.aria-label]="'SEARCH.SEARCH' | i18n">
        <i class="icon kq-search" aria-hidden="true"></i>
      </button>
    </form>
    <div class="card">
      @if (book.value(); as page) {
        <kq-raw-template [html]="page.content" [css]="page.style" />
      }
      <kq-load-state [of]="book" />
    </div>
  `,
  styles: `
    @layer components {
      :host {
        display: grid;
        gap: var(--gutter);
      }
      form {
        max-inline-size: 24rem;
      }
      .card {
        padding: var(--space-4);
      }
    }
  `,
})
export class DrawGamesTchalaComponent {
  private readonly contents = inject(ContentService);
  private readonly text = viewChild<RawTemplateComponent, ElementRef<HTMLElement>>(RawTemplateComponent, {
    read: ElementRef,
  });
  protected readonly book = loadData({ id: 'dream-book', load: () => this.contents.getContent('tchala') });

  protected filter(event: Event, text: string): void {
    preventDefault(event);
    const book = this.text()?.nativeElement;
    if (book) findDreams(book, text);
  }
}
