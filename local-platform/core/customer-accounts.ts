import type { IncomingMessage } from 'node:http';
import type { AccountOperation, InstantGameHistoryEntry } from '../../src/core/wire/account-history.ts';
import type { CustomerInfo } from '../../src/core/wire/customer.ts';
import type { PlacedBet } from '../bets/placed-bet.ts';

/** A movement of a customer's money, as the history tells it. */
export type Booking = AccountOperation;
export type BookingType = Booking['type'];

export type NewBooking = Pick<Booking, 'type'> & Partial<Booking>;

/** A customer as the other services see one. */
export interface CustomerAccount {
  readonly id: number;
  /** The record as it stands now, its sums taken from the bookings. */
  readonly info: CustomerInfo;
  /** Oldest first. */
  readonly bookings: readonly Booking[];
  /** The only way to change a balance. The customer's open pages are told. */
  book(booking: NewBooking): Booking;
  /** Everything the customer has bet, in no order. */
  readonly bets: PlacedBet[];
  /** Rounds of instant games, in no order. */
  readonly games: InstantGameHistoryEntry[];
}

export interface CustomerAccounts {
  /** Who sent the request, with every bet paid that is over. Refused with 401 when nobody is logged in. */
  from(request: IncomingMessage): CustomerAccount;
  /** Pays everybody's bets that are over. */
  settle(): void;
}
