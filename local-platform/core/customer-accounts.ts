import type { IncomingMessage } from 'node:http';
import type { CustomerInfo } from '../../src/core/wire/customer.ts';

/** What can happen to a customer's money, as the history names it. */
export type BookingType =
  'BetPlaced' | 'BetPaid' | 'Deposit' | 'Withdrawal' | 'Correction' | 'InstantGameTransaction' | 'Loyalty' | 'Bonus';

/** Money that leaves the customer is negative. */
export interface Booking {
  type: BookingType;
  amount: number;
  freeAmount: number;
  loyaltyPoints: number;
  dateTime: string;
  operationRef: string;
}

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
}

export interface CustomerAccounts {
  /** Who sent the request. Refused with 401 when nobody is logged in. */
  from(request: IncomingMessage): CustomerAccount;
}
