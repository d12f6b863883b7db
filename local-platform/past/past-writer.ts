import type { InstantGameHistoryEntry } from '../../src/core/wire/account-history.ts';
import { BetCategoryType, BetState } from '../../src/core/wire/enumerations.ts';
import { bookBet, bookEnd, newBetId } from '../bets/book-bet.ts';
import type { LegState } from '../bets/leg.ts';
import type { BetEnd, PlacedBet } from '../bets/placed-bet.ts';
import { SportsBet } from '../bets/sports-bet.ts';
import type { Staking } from '../bets/sums.ts';
import { termsOf } from '../bets/terms.ts';
import { toUnits } from '../bets/units.ts';
import { type WrittenBetPlan, WrittenBet } from '../bets/written-bet.ts';
import type { CustomerAccount, NewBooking } from '../core/customer-accounts.ts';
import type { PlatformCore } from '../core/family.ts';
import { DAY, HOUR } from '../world/time.ts';
import { pastLegs } from './past-legs.ts';

interface More extends Partial<Pick<Staking, 'k' | 'isFree'>> {
  /** Where the state says more than the matches do. */
  state?: BetState;
  /** What was taken for it early. */
  cashedOut?: number;
}

export type OtherBet = Pick<WrittenBetPlan, 'category' | 'odds' | 'endedAt' | 'line'>;

/** Writes what a customer has done before the platform started. Days count back from that moment. */
export class PastWriter {
  readonly now: number;
  private readonly account: CustomerAccount;
  private readonly core: Pick<PlatformCore, 'events' | 'operator'>;

  constructor(account: CustomerAccount, core: Pick<PlatformCore, 'events' | 'operator'>, now: number) {
    this.account = account;
    this.core = core;
    this.now = now;
  }

  move(daysAgo: number, booking: NewBooking): void {
    this.account.book({ dateTime: new Date(this.before(daysAgo)).toISOString(), ...booking });
  }

  /** One pick for each outcome that is wanted; with `k` a system of them. */
  bet(
    daysAgo: number,
    stake: number,
    wanted: readonly LegState[],
    { k, isFree = false, state, cashedOut }: More = {},
  ): void {
    const { events, operator } = this.core;
    const placedAt = this.before(daysAgo);
    const terms = termsOf(operator.configuration, BetCategoryType.SportsFixedOdds);
    const turn = this.account.id + this.account.bets.length * 3;
    const type = k ? 'System' : wanted.length > 1 ? 'Multiple' : 'Simple';
    const bet = new SportsBet({
      id: newBetId(this.account, placedAt),
      placedAt,
      staking: { type, k: k ?? wanted.length, stake: toUnits(stake, terms.decimals), isFree },
      legs: pastLegs(events, { at: placedAt, now: this.now, turn }, wanted),
      terms,
    });
    const early = cashedOut && { state: BetState.CashedOut, at: placedAt + HOUR / 2, earning: cashedOut };
    // Open bets are paid like all others, also when somebody asks for the past long after the start.
    if (wanted.includes('Pending')) bookBet(this.account, bet);
    else this.keep(bet, early || (state && { state }));
  }

  other(daysAgo: number, stake: number, { category, ...bet }: OtherBet): void {
    const placedAt = this.before(daysAgo);
    const terms = termsOf(this.core.operator.configuration, category);
    this.keep(new WrittenBet({ id: newBetId(this.account, placedAt), placedAt, stake, category, terms, ...bet }));
  }

  play(
    daysAgo: number,
    round: Omit<InstantGameHistoryEntry, 'id' | 'date' | 'bettingTaxAmount' | 'paymentTaxAmount'>,
  ): void {
    const { account } = this;
    const dateTime = new Date(this.before(daysAgo)).toISOString();
    const id = newBetId(account, Date.parse(dateTime) + account.games.length * 1000);
    account.games.push({ id, date: dateTime, bettingTaxAmount: 0, paymentTaxAmount: 0, ...round });
    const booking = { type: 'InstantGameTransaction', operationRef: String(id), dateTime } as const;
    account.book({ ...booking, amount: -round.totalStake });
    if (round.earning) account.book({ ...booking, amount: round.earning });
  }

  /** Pays out what is too much for the balance that the customer is to have, or pays in what is missing. */
  leave(daysAgo: number, balance: number): void {
    const { decimals } = termsOf(this.core.operator.configuration, BetCategoryType.Unknown);
    const amount = Number((balance - this.account.info.balance).toFixed(decimals));
    if (amount) this.move(daysAgo, { type: amount < 0 ? 'Withdrawal' : 'Deposit', provider: 'Bank', amount });
  }

  private keep(bet: PlacedBet, changes?: Partial<BetEnd>): void {
    bookBet(this.account, bet);
    const end = bet.endNow(this.core.events);
    if (end) bookEnd(this.account, bet, { ...end, ...changes });
  }

  private before(daysAgo: number): number {
    return this.now - Math.round(daysAgo * DAY);
  }
}
