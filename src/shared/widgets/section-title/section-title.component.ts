import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { I18nPipe } from '../../../core/translations/transforms/i18n.pipe';

/** The page of a section that has nothing else to show yet: its name. */
@Component({
  selector: 'kq-section-title',
  imports: [I18nPipe],
  template: `<h1>{{ title | i18n }}</h1>`,
})
export class SectionTitleComponent {
  protected readonly title = inject(ActivatedRoute).snapshot.data['title'] as string;
}
