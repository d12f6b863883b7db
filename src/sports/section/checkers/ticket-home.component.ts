import { Component } from '@angular/core';
import { I18nPipe } from '../../../core/translations/transforms/i18n.pipe';
import { TicketStateCheckerComponent } from './ticket-state-checker.component';

@Component({
  selector: 'kq-ticket-home',
  imports: [I18nPipe, TicketStateCheckerComponent],
  template: `
    <h1 class="cdk-visually-hidden">{{ 'NAV.TICKET_STATE_CHECKER' | i18n }}</h1>
    <kq-ticket-state-checker />
  `,
  styles: `
    @layer components {
      :host {
        display: block;
      }
    }
  `,
})
export class TicketHomeComponent {}
