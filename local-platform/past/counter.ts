import type { PlacedBet } from '../bets/placed-bet.ts';
import type { Booking, CustomerAccount } from '../core/customer-accounts.ts';
import type { PlatformCore } from '../core/family.ts';
import { PastWriter } from './past-writer.ts';

/** Bets of people without an account here: their money moves elsewhere. Answers the bets in the order of writing. */
export function betsAtCounter(
  core: Pick<PlatformCore, 'events' | 'operator' | 'clock'>,
  write: (past: PastWriter) => void,
): PlacedBet[] {
  const bets: PlacedBet[] = [];
  const counter: CustomerAccount = {
    id: 0,
    bets,
    games: [],
    bookings: [],
    book: (booking) => booking as Booking,
    get info(): never {
      throw new Error('A counter has no customer record');
    },
  };
  write(new PastWriter(counter, core, core.clock.now()));
  return bets;
}
