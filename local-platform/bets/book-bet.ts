import type { CustomerAccount } from '../core/customer-accounts.ts';
import type { BetEnd, PlacedBet } from './placed-bet.ts';
import { pointsFor } from './points.ts';

const FIRST_DAY = Date.UTC(2025, 0, 1);
const MOST_CUSTOMERS = 100;

/** The reference tells the second and the customer, so that a past made later has its own. */
export function newBetId({ id, bets, games }: CustomerAccount, placedAt: number): number {
  let second = Math.floor((placedAt - FIRST_DAY) / 1000);
  const idAt = (): number => second * MOST_CUSTOMERS + (id % MOST_CUSTOMERS);
  while (bets.some((bet) => bet.id === idAt()) || games.some((round) => round.id === idAt())) second++;
  return idAt();
}

/** Takes the stake and keeps the bet. */
export function bookBet(account: CustomerAccount, bet: PlacedBet): void {
  account.bets.push(bet);
  account.book({
    type: 'BetPlaced',
    [bet.isFree ? 'freeAmount' : 'amount']: -bet.paid,
    operationRef: String(bet.id),
    dateTime: new Date(bet.placedAt).toISOString(),
  });
}

export function bookEnd(account: CustomerAccount, bet: PlacedBet, end: BetEnd): void {
  bet.end = end;
  const { earning, freeEarning, at } = end;
  const dateTime = new Date(at).toISOString();
  const operationRef = String(bet.id);
  if (earning || freeEarning) {
    account.book({ type: 'BetPaid', amount: earning, freeAmount: freeEarning, operationRef, dateTime });
  }
  const loyaltyPoints = pointsFor(bet, account.bets);
  // Not under the bet's reference: there stand only its stake and what it has paid.
  if (loyaltyPoints) account.book({ type: 'Loyalty', loyaltyPoints, dateTime });
}

/** Pays every bet that is over by now. */
export function settleBets(account: CustomerAccount, now: number): void {
  for (const bet of account.bets) {
    const end = bet.end ? undefined : bet.endNow(now);
    if (end) bookEnd(account, bet, end);
  }
}
