import type { Router } from 'express';
import type { IncomingMessage } from 'node:http';
import type { Duplex } from 'node:stream';
import type { BalanceChanged } from '../../src/core/wire/push.ts';
import type { Events } from '../world/events.ts';
import type { Clock } from './clock.ts';
import type { CustomerAccounts } from './customer-accounts.ts';
import type { Operator } from './operator.ts';

/** What a service may tell the pages that are open at the moment. */
export interface LiveMessages {
  /** To every page of that customer. More fields than the balance are laid over the customer's record there. */
  sendBalance(customerId: number, balance: BalanceChanged): void;
}

/** What every family of the platform's services shares. */
export interface PlatformCore {
  readonly clock: Clock;
  readonly operator: Operator;
  readonly hubs: LiveMessages;
  /** Everything that can be bet on. */
  readonly events: Events;
  readonly customers: CustomerAccounts;
}

/**
 * One family of services: the catalogue, the customers, the bets, the payments, the hubs or the broker.
 * A new one is a folder beside the others and a line in `platform.ts`.
 */
export interface Family {
  /** Where its calls begin, below "/platform/": for example "customer". */
  readonly base: string;
  readonly routes?: Router;
  /** Its controls, below "/platform/control/". */
  readonly controls?: Router;
  /** Takes the WebSocket connections below its base; `path` is what follows the base. */
  connect?(path: string, request: IncomingMessage, socket: Duplex, head: Buffer): void;
  /** Back to the state in which the platform starts. */
  reset(): void;
  /** Ends timers and connections. */
  close?(): void;
}
