import type { QuorvetConfiguration } from '../../../core/wire/operator-configuration';

/** What the platform says about a customer's session. */
interface SessionChannelMessage {
  type?: string;
  data?: { isExpired?: boolean; isForced?: boolean };
}

/** Where the broker keeps the messages for a customer. */
export function sessionQueue(
  { rabbitMQFrontExchange, rabbitMQFrontQueueFormat }: QuorvetConfiguration,
  externalAccountCode: string,
): string {
  const queue = rabbitMQFrontQueueFormat.replace('{0}', () => externalAccountCode);
  return `/exchange/${rabbitMQFrontExchange}/${queue}`;
}

/** What a message asks for; null when nothing, or when it cannot be read. Its body is JSON within a JSON text. */
export function sessionOrder(body: string): 'renew' | 'logout' | null {
  const message = decode(decode(body)) as SessionChannelMessage | null;
  if (message?.type !== 'session' || !message.data?.isExpired) return null;
  return message.data.isForced ? 'logout' : 'renew';
}

function decode(text: unknown): unknown {
  try {
    return typeof text === 'string' ? JSON.parse(text) : null;
  } catch {
    return null;
  }
}
