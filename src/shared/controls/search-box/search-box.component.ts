import { Component, input, output } from '@angular/core';
import { preventDefault } from '../../../core/browser/prevent-default';
import { I18nPipe } from '../../../core/translations/transforms/i18n.pipe';

/** Words to look for in a page. Typing alone does not search: the list stays still until it is asked for. */
@Component({
  selector: 'kq-search-box',
  imports: [I18nPipe],
  template: `
    <form class="input" role="search" (submit)="send($event, words.value)">
      <input
        #words
        type="search"
        name="search"
        enterkeyhint="search"
        [placeholder]="label() | i18n"
        [attr.aria-label]="label() | i18n"
      />
      <button class="icon-button" [attr.aria-label]="'SEARCH.SEARCH' | i18n">
        <i class="icon kq-search" aria-hidden="true"></i>
      </button>
    </form>
  `,
  styles: `
    @layer components {
      :host {
        display: block;
        inline-size: 100%;
        max-inline-size: 24rem;
      }
    }
  `,
})
export class SearchBoxComponent {
  /** Key of the text that says what is looked for. */
  readonly label = input('SEARCH.SEARCH');
  readonly find = output<string>();

  protected send(event: Event, words: string): void {
    preventDefault(event);
    this.find.emit(words.trim());
  }
}
