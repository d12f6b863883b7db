import type { InstantGameHistoryEntry } from '../../src/core/wire/account-history.ts';
import { InstantGameState } from '../../src/core/wire/enumerations.ts';
import { newBetId } from '../bets/book-bet.ts';
import type { CustomerAccount } from '../core/customer-accounts.ts';

/** What a customer has played, whoever runs the game. */
export interface Played extends Pick<
  InstantGameHistoryEntry,
  'instantGameName' | 'provider' | 'totalStake' | 'earning'
> {
  selection: unknown;
  result?: unknown;
  at: number;
}

/** Takes the stake, and pays what was won unless it is still offered. */
export function bookRound(account: CustomerAccount, played: Played, offeredUntil?: number): InstantGameHistoryEntry {
  const { at, selection, result, earning, ...rest } = played;
  const round: InstantGameHistoryEntry = {
    ...rest,
    id: newBetId(account, at),
    date: new Date(at).toISOString(),
    state: InstantGameState.Pending,
    bettingTaxAmount: 0,
    paymentTaxAmount: 0,
    earning: 0,
    selection: JSON.stringify(selection),
    ...(result === undefined ? {} : { result: JSON.stringify(result) }),
  };
  account.games.push(round);
  book(account, round, -round.totalStake, at);
  if (earning && offeredUntil) account.offeredWins.push({ round, gain: earning, until: offeredUntil });
  else endRound(account, round, earning, at);
  return round;
}

/** Ends a round that was still open: with what was won, or with 0. */
export function endRound(account: CustomerAccount, round: InstantGameHistoryEntry, earning: number, at: number): void {
  const place = account.offeredWins.findIndex((offer) => offer.round === round);
  if (place >= 0) account.offeredWins.splice(place, 1);
  Object.assign(round, { earning, state: earning ? InstantGameState.Won : InstantGameState.Lost });
  if (earning) book(account, round, earning, at);
}

/** Keeps every win that nobody has decided on in time. */
export function settleWins(account: CustomerAccount, now: number): void {
  for (const { round, gain, until } of account.offeredWins.filter((offer) => offer.until <= now)) {
    endRound(account, round, gain, until);
  }
}

function book(account: CustomerAccount, { id }: InstantGameHistoryEntry, amount: number, at: number): void {
  const dateTime = new Date(at).toISOString();
  account.book({ type: 'InstantGameTransaction', operationRef: String(id), dateTime, amount });
}
