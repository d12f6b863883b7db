import { inject, Pipe, type PipeTransform } from '@angular/core';
import { I18nService } from '../i18n.service';
import { FollowingPipe } from './following.pipe';

/** The text of a translation key. */
@Pipe({ name: 'i18n', pure: false })
export class I18nPipe extends FollowingPipe implements PipeTransform {
  private readonly i18n = inject(I18nService);

  transform(key: string | null | undefined, ...values: unknown[]): string {
    if (!key) return '';
    return this.follow([key, ...values].join('\u0000'), () => this.i18n.translate(key, ...values));
  }
}
