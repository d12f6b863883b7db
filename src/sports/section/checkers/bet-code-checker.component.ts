import { Component } from '@angular/core';
import { I18nPipe } from '../../../core/translations/transforms/i18n.pipe';

@Component({
  selector: 'kq-bet-code-checker',
  imports: [I18nPipe],
  template: `<h3>{{ 'BETCODE.HEADER' | i18n }}</h3>`,
})
export class BetCodeCheckerComponent {}
