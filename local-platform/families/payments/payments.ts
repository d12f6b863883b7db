import { randomInt } from 'node:crypto';
import { OperationHistoryStatus, StatusDetail } from '../../../src/core/wire/account-history.ts';
import type { Clock } from '../../core/clock.ts';
import type { Booking, CustomerAccount } from '../../core/customer-accounts.ts';
import { MINUTE } from '../../world/time.ts';
import type { ListedProvider } from './providers.ts';

/** What becomes of a payment, as whoever stands in for the provider decides. */
export type Decision = 'pay' | 'payLater' | 'refuse' | 'cancel';

const LATE = MINUTE;

/** A payment that is not over yet. */
export interface OpenPayment {
  readonly provider: ListedProvider;
  readonly account: CustomerAccount;
  /** Its reference is that of the payment. */
  readonly booking: Booking;
  /** What the customer hands on to the provider or shows at a counter. */
  readonly code?: string;
  /** When it is given up. */
  readonly expiresAt: number;
  /** When the provider pays without being asked. */
  paidAt: number;
}

export type NewPayment = Omit<OpenPayment, 'expiresAt' | 'paidAt'> & {
  expiresAfter?: number;
  paidAfter?: number;
};

/** Every payment that waits for its provider. */
export class Payments {
  private readonly clock: Clock;
  private open: OpenPayment[] = [];

  constructor(clock: Clock) {
    this.clock = clock;
  }

  /** Those about which nobody has decided yet, newest first. */
  get waiting(): OpenPayment[] {
    return this.open.filter(({ paidAt }) => paidAt > this.clock.now() + LATE).reverse();
  }

  add({ expiresAfter = Infinity, paidAfter = Infinity, ...payment }: NewPayment): OpenPayment {
    const now = this.clock.now();
    const added = { ...payment, expiresAt: now + expiresAfter, paidAt: now + paidAfter };
    this.open.push(added);
    return added;
  }

  /** Digits that no other open payment has. */
  newCode(): string {
    const code = String(randomInt(100_000, 1_000_000));
    return this.open.some((one) => one.code === code) ? this.newCode() : code;
  }

  find(reference: unknown): OpenPayment | undefined {
    return this.waiting.find(({ booking }) => booking.operationRef === reference);
  }

  decide(payment: OpenPayment, decision: Decision): void {
    if (decision === 'payLater') payment.paidAt = this.clock.now() + LATE;
    else if (decision === 'pay') this.end(payment);
    else this.end(payment, decision === 'refuse' ? StatusDetail.InsufficientFund : StatusDetail.Cancel);
  }

  /** Ends it: paid, or given up for a reason. */
  end(payment: OpenPayment, reason?: StatusDetail): void {
    this.open = this.open.filter((one) => one !== payment);
    payment.account.revise(
      payment.booking,
      reason === undefined
        ? { status: OperationHistoryStatus.Validated }
        : { status: OperationHistoryStatus.Canceled, statusDetail: reason },
    );
  }

  /** Pays what is due, and gives up what nobody has paid in time. */
  settle(): void {
    const now = this.clock.now();
    for (const payment of this.open) {
      if (payment.paidAt <= now) this.end(payment);
      else if (payment.expiresAt <= now) this.end(payment, StatusDetail.Expired);
    }
  }

  reset(): void {
    this.open = [];
  }
}
