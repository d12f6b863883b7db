import { booleanAttribute, Component, input } from '@angular/core';
import { I18nPipe } from '../../../core/translations/transforms/i18n.pipe';

@Component({
  selector: 'kq-ticket-state-checker',
  imports: [I18nPipe],
  template: `<h3>{{ 'NAV.TICKET_STATE_CHECKER' | i18n }}</h3>`,
})
export class TicketStateCheckerComponent {
  readonly showResultInPopup = input(false, { transform: booleanAttribute });
}
