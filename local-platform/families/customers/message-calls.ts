import { Router } from 'express';
import { CustomerState } from '../../../src/core/wire/customer.ts';
import {
  type DirectMessage,
  type DirectMessageConfiguration,
  type DirectMessagePage,
  DirectionType,
} from '../../../src/core/wire/direct-message.ts';
import type { PlatformCore } from '../../core/family.ts';
import type { Customer } from './customer.ts';
import type { Customers } from './customers.ts';
import { DAY } from './demo-customers.ts';

const PAGE = 20;

/** What the support has written before the platform started, by login. */
const WAITING: Readonly<Record<string, readonly string[]>> = {
  'demo-history': [
    'Your withdrawal has left us today. Banks need up to three days.',
    'You have been with us for a year. Thank you! Is there anything that we could do better?',
  ],
};

/** The conversations with the operator's support. */
export function messageCalls({ clock }: PlatformCore, customers: Customers): { routes: Router; reset(): void } {
  const conversations = new Map<number, DirectMessage[]>();
  /** Id of the last message that a customer has seen. */
  const seen = new Map<number, number>();
  const routes = Router();

  routes.get('/direct-message/configuration', (request, response) => {
    const customer = customers.from(request);
    const { info } = customer;
    const lastSeen = seen.get(customer.id) ?? 0;
    const isUnread = ({ id, direction }: DirectMessage) => direction === DirectionType.Incoming && id > lastSeen;
    const isValidated = !!(info.state & CustomerState.LoginValidated);
    const configuration: DirectMessageConfiguration = {
      canSendDirectMessages: true,
      canViewDirectMessages: isValidated,
      unreadDirectMessageCount: messagesOf(customer).filter(isUnread).length,
    };
    response.json(configuration);
  });
  routes.get('/direct-message', (request, response) => {
    const customer = customers.from(request);
    const messages = newestFirst(customer);
    seen.set(customer.id, messages[0]?.id ?? 0);
    response.json(page(messages));
  });
  routes.get('/direct-message/previous', (request, response) => {
    const before = Number(request.query['messageId']);
    response.json(page(newestFirst(customers.from(request)).filter(({ id }) => id < before)));
  });
  routes.get('/direct-message/recent', (request, response) => {
    const after = Number(request.query['lastMessageId']);
    response.json(newestFirst(customers.from(request)).filter(({ id }) => id > after));
  });
  routes.post('/direct-message', (request, response) => {
    const customer = customers.from(request);
    const messages = messagesOf(customer);
    const message: DirectMessage = {
      id: messages.length + 1,
      content: String((request.body as { content?: unknown }).content),
      solved: false,
      direction: DirectionType.Outcoming,
      dateTime: new Date(clock.now()).toISOString(),
    };
    conversations.set(customer.id, [...messages, message]);
    response.json(message);
  });

  // The platform only counts how often an outside widget was shown, and how often it failed.
  routes.post(['/widgets/:id', '/widgets/:id/error'], (_request, response) => {
    response.json({});
  });

  function messagesOf({ id, login }: Customer): DirectMessage[] {
    const known = conversations.get(id);
    if (known) return known;
    const waiting = (WAITING[login] ?? []).map((content, index, all) => ({
      id: index + 1,
      content,
      solved: false,
      direction: DirectionType.Incoming,
      dateTime: new Date(clock.now() - (all.length - index) * DAY).toISOString(),
    }));
    conversations.set(id, waiting);
    return waiting;
  }

  function newestFirst(customer: Customer): DirectMessage[] {
    return messagesOf(customer).toReversed();
  }

  return {
    routes,
    reset: () => {
      conversations.clear();
      seen.clear();
    },
  };
}

function page(messages: DirectMessage[]): DirectMessagePage {
  return {
    items: messages.slice(0, PAGE),
    pagination: { hasMore: messages.length > PAGE },
    hasMoreUnread: false,
  };
}
