import { Component } from '@angular/core';
import { I18nPipe } from '../../../core/translations/transforms/i18n.pipe';

@Component({
  selector: 'kq-ticket-home',
  imports: [I18nPipe],
  template: `<h1 class="page-title">{{ 'NAV.TICKET_STATE_CHECKER' | i18n }}</h1>`,
})
export class TicketHomeComponent {}
