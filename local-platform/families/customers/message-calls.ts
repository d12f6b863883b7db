import { Router } from 'express';
import { CustomerState } from '../../../src/core/wire/customer.ts';
import type { PlatformCore } from '../../core/family.ts';
import type { Customers } from './customers.ts';

interface DirectMessage {
  id: number;
  content: string;
  solved: boolean;
  direction: 'Incoming' | 'Outcoming';
  dateTime: string;
  administratorName?: string;
}

const PAGE = 20;

/** The conversations with the operator's support, and the texts that run above the header. */
export function messageCalls(
  { clock, operator }: PlatformCore,
  customers: Customers,
): { routes: Router; reset(): void } {
  const conversations = new Map<number, DirectMessage[]>();
  const routes = Router();

  routes.get('/messages', (request, response) => {
    const language = request.acceptsLanguages(operator.configuration.localization.languages) || 'en';
    const texts = operator.file(operator.code, 'marquee.json')
      ? operator.readJson<Record<string, string>[]>(operator.code, 'marquee.json')
      : [];
    response.json(texts.map((text) => text[language] ?? text['en']));
  });
  routes.get('/direct-message/configuration', (request, response) => {
    const { info } = customers.from(request);
    const isValidated = !!(info.state & CustomerState.LoginValidated);
    response.json({ canSendDirectMessages: true, canViewDirectMessages: isValidated, unreadDirectMessageCount: 0 });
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
      direction: 'Outcoming',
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

function page(messages: DirectMessage[]): unknown {
  return {
    items: messages.slice(0, PAGE),
    pagination: { hasMore: messages.length > PAGE },
    hasMoreUnread: false,
  };
}
