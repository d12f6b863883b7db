import { Component } from '@angular/core';
import { I18nPipe } from '../../../core/translations/transforms/i18n.pipe';

@Component({
  selector: 'kq-search-container',
  imports: [I18nPipe],
  template: `<h1 class="page-title">{{ 'SEARCH.SEARCH_RESULT' | i18n }}</h1>`,
})
export class SearchContainerComponent {}
