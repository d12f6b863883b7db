import { Component } from '@angular/core';
import { I18nPipe } from '../../../core/translations/transforms/i18n.pipe';

@Component({
  selector: 'kq-other-sports-home',
  imports: [I18nPipe],
  template: `<h1 class="page-title">{{ 'MENU.OTHERS' | i18n }}</h1>`,
})
export class OtherSportsHomeComponent {}
