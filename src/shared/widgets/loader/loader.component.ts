import { Component } from '@angular/core';
import { I18nPipe } from '../../../core/translations/transforms/i18n.pipe';

/** Stands where a whole part of the page is still loading. */
@Component({
  selector: 'kq-loader',
  imports: [I18nPipe],
  template: `
    <div class="loader" role="status" [attr.aria-label]="'HORSERACING.RUNNER.MORE_INFORMATIONS.LOADING' | i18n">
      <i></i><i></i>
    </div>
  `,
  styleUrl: './loader.component.css',
})
export class LoaderComponent {}
