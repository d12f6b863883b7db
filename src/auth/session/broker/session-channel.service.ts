import { inject, Injectable } from '@angular/core';
import { Subscription } from 'rxjs';
import { OperatorConfigurationToken } from '../../../core/configuration/tokens';
import type { CustomerInfo } from '../../../core/wire/customer';
import { CustomerAuthService } from '../customer-auth.service';
import { RabbitMqService } from './rabbit-mq.service';
import { sessionOrder, sessionQueue } from './session-channel';

/** Lets the platform renew or end a customer's session, where the operator has a broker for it. */
@Injectable({ providedIn: 'root' })
export class SessionChannelService {
  private readonly operator = inject(OperatorConfigurationToken);
  private readonly session = inject(CustomerAuthService);
  private readonly broker = inject(RabbitMqService);
  private queue: { name: string | null; messages: Subscription } = { name: null, messages: Subscription.EMPTY };

  /** Listens for whoever is logged in, as long as the page lives. */
  start(): void {
    this.session.me$.subscribe((customer) => this.follow(customer));
  }

  /** The same customer comes again with each change of the balance. */
  private follow(customer: CustomerInfo | null): void {
    const configuration = this.operator.quorvetConfiguration;
    if (!configuration) return;
    const account = customer?.externalAccountCode;
    const name = account ? sessionQueue(configuration, account) : null;
    if (name) this.broker.connect(configuration);
    if (name === this.queue.name) return;

    this.queue.messages.unsubscribe();
    const messages = name ? this.broker.subscribeToQueue(name, (body) => this.obey(body)) : Subscription.EMPTY;
    this.queue = { name, messages };
    if (!name) this.broker.disconnect();
  }

  private obey(body: string): void {
    if (!this.session.isAuthenticated()) return;
    const order = sessionOrder(body);
    if (order === 'renew') this.session.refresh();
    if (order === 'logout') this.session.logout(true);
  }
}
