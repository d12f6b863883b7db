import type { BetState } from '../../src/core/wire/enumerations.ts';
import type { OperatorConfiguration } from '../../src/core/wire/operator-configuration.ts';
import type { BetSystem } from '../../src/core/wire/placed-bet.ts';
import type { EventBook } from '../world/event-book.ts';
import type { Language } from '../world/text.ts';

/** How a bet has ended. */
export interface BetEnd {
  state: BetState;
  at: number;
  /** What was paid out, without the tax on it. */
  earning: number;
  paymentTax: number;
  /** Back to the free balance. */
  freeEarning: number;
}

/** Who is told of a bet, and what is known by then. */
export interface Reader {
  book: EventBook;
  operator: OperatorConfiguration;
  language: Language;
}

/** What ending a bet early brings: an amount, nothing at the moment, or nothing ever. */
export type CashOutOffer = number | 'none' | 'never';

/** A bet as the platform keeps it, whatever it is about. */
export interface PlacedBet {
  readonly id: number;
  readonly placedAt: number;
  readonly paid: number;
  /** Paid with the free balance. */
  readonly isFree: boolean;
  end?: BetEnd;
  /** How it ends at this moment; nothing while it is open. */
  endNow(book: EventBook): BetEnd | undefined;
  cashOutOffer(book: EventBook, operator: OperatorConfiguration): CashOutOffer;
  record(reader: Reader): BetSystem;
}
