import { Component } from '@angular/core';
import { I18nPipe } from '../../../core/translations/transforms/i18n.pipe';

@Component({
  selector: 'kq-manual-odds-boosts',
  imports: [I18nPipe],
  template: `<h1 class="page-title">{{ 'MANUALODDSBOOSTS.OPERATOR_NAME' | i18n }}</h1>`,
})
export class ManualOddsBoostsComponent {}
