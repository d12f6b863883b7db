import { Component, inject } from '@angular/core';
import { OperatorConfigurationToken } from '../../../core/configuration/tokens';
import { I18nPipe } from '../../../core/translations/transforms/i18n.pipe';

/** Invites, once on each device, to accept push notifications. */
@Component({
  selector: 'kq-notification-popin',
  imports: [I18nPipe],
  host: { class: 'plain' },
  template: `
    <h3>{{ 'PUSHNOTIFICATIONS.POPIN.TITLE' | i18n }}</h3>
    <p>{{ 'PUSHNOTIFICATIONS.POPIN.CONTENT' | i18n: operator }}</p>
  `,
})
export class NotificationPopinComponent {
  protected readonly operator = inject(OperatorConfigurationToken).name;
}
