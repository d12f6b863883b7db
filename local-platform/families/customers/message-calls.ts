import { Router } from 'express';
import { CustomerState } from '../../../src/core/wire/customer.ts';
import {
  type DirectMessage,
  type DirectMessageConfiguration,
  type DirectMessagePage,
  DirectionType,
} from '../../../src/core/wire/direct-message.ts';
import type { PlatformCore } from '../../core/family.ts';
import type { Customers } from './customers.ts';

const PAGE = 20;

/** The conversations with the operator's support. */
export function messageCalls({ clock }: PlatformCore, customers: Customers): { routes: Router; reset(): void } {
  const conversations = new Map<number, DirectMessage[]>();
  const routes = Router();

  routes.get('/direct-message/configuration', (request, response) => {
    const { info } = customers.from(request);
    const isValidated = !!(info.state & CustomerState.LoginValidated);
    const configuration: DirectMessageConfiguration = {
      canSendDirectMessages: true,
      canViewDirectMessages: isValidated,
      unreadDirectMessageCount: 0,
    };
    response.json(configuration);
  });
  routes.get('/direct-message', (request, response) => {
    response.json(page(newestFirst(customers.from(request).id)));
  });
  routes.get('/direct-message/previous', (request, response) => {
    const before = Number(request.query['messageId']);
    response.json(page(newestFirst(customers.from(request).id).filter(({ id }) => id < before)));
  });
  routes.get('/direct-message/recent', (request, response) => {
    const after = Number(request.query['lastMessageId']);
    response.json(newestFirst(customers.from(request).id).filter(({ id }) => id > after));
  });
  routes.post('/direct-message', (request, response) => {
    const { id } = customers.from(request);
    const messages = conversations.get(id) ?? [];
    const message: DirectMessage = {
      id: messages.length + 1,
      content: String((request.body as { content?: unknown }).content),
      solved: false,
      direction: DirectionType.Outcoming,
      dateTime: new Date(clock.now()).toISOString(),
    };
    conversations.set(id, [...messages, message]);
    response.json(message);
  });

  // The platform only counts how often an outside widget was shown, and how often it failed.
  routes.post(['/widgets/:id', '/widgets/:id/error'], (_request, response) => {
    response.json({});
  });

  function newestFirst(customerId: number): DirectMessage[] {
    return (conversations.get(customerId) ?? []).toReversed();
  }

  return { routes, reset: () => conversations.clear() };
}

function page(messages: DirectMessage[]): DirectMessagePage {
  return {
    items: messages.slice(0, PAGE),
    pagination: { hasMore: messages.length > PAGE },
    hasMoreUnread: false,
  };
}
