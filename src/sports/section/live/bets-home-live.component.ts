import { Component } from '@angular/core';
import { I18nPipe } from '../../../core/translations/transforms/i18n.pipe';

@Component({
  selector: 'kq-bets-home-live',
  imports: [I18nPipe],
  template: `<h1 class="page-title">{{ 'NAV.LIVE' | i18n }}</h1>`,
})
export class BetsHomeLiveComponent {}
