import { inject, Pipe, type PipeTransform } from '@angular/core';
import { I18nService } from './i18n.service';

@Pipe({ name: 'i18n', pure: false })
export class I18nPipe implements PipeTransform {
  private readonly i18n = inject(I18nService);
  transform(key: string, ...values: unknown[]): string {
    return this.i18n.translateSync(key, ...values);
  }
}
