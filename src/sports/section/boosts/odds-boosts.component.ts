import { Component } from '@angular/core';
import { I18nPipe } from '../../../core/translations/transforms/i18n.pipe';

@Component({
  selector: 'kq-odds-boosts',
  imports: [I18nPipe],
  template: `<h1 class="page-title">{{ 'NAV.ODDSBOOSTS' | i18n }}</h1>`,
})
export class OddsBoostsComponent {}
