import { Component, ElementRef, inject, viewChild } from '@angular/core';
import { loadData } from '../../core/loading/load-data';
import { SearchBoxComponent } from '../../shared/controls/search-box/search-box.component';
import { ContentService } from '../../shared/templates/content.service';
import { RawTemplateComponent } from '../../shared/templates/raw/raw-template.component';
import { LoadStateComponent } from '../../shared/widgets/load-state/load-state.component';
import { findDreams } from './find-dreams';

/** The book that gives each dream a number to play. */
@Component({
  selector: 'kq-draw-games-tchala',
  imports: [LoadStateComponent, RawTemplateComponent, SearchBoxComponent],
  template: `
    <h1 class="cdk-visually-hidden">Tchala</h1>
    <kq-search-box label="TCHALA.SEARCH" (find)="filter($event)" />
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

  protected filter(text: string): void {
    const book = this.text()?.nativeElement;
    if (book) findDreams(book, text);
  }
}
