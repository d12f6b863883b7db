import { BetCategoryType, BetState } from '../../src/core/wire/enumerations.ts';
import type { OperatorConfiguration } from '../../src/core/wire/operator-configuration.ts';
import type { BetSystem } from '../../src/core/wire/placed-bet.ts';
import type { EventBook } from '../world/event-book.ts';
import { cashOutOffer } from './cash-out.ts';
import { endOf, finalOdds, type Leg, type LegState, stateOf } from './leg.ts';
import { lineRecord } from './line-record.ts';
import type { BetEnd, CashOutOffer, PlacedBet, Reader } from './placed-bet.ts';
import { type Staking, type Sums, sumsOf } from './sums.ts';
import type { Terms } from './terms.ts';
import { fromUnits } from './units.ts';

export type SportsBetPlan = Pick<SportsBet, 'id' | 'placedAt' | 'staking' | 'legs' | 'terms'>;

/** A bet on matches, at the odds and under the rules of the moment at which it was placed. */
export class SportsBet implements PlacedBet {
  readonly id: number;
  readonly placedAt: number;
  readonly staking: Staking;
  readonly legs: readonly Leg[];
  readonly terms: Terms;
  /** As promised, in smallest units. */
  readonly sums: Sums;
  end?: BetEnd;

  constructor({ id, placedAt, staking, legs, terms }: SportsBetPlan) {
    this.id = id;
    this.placedAt = placedAt;
    this.staking = staking;
    this.legs = legs;
    this.terms = terms;
    this.sums = sumsOf(
      staking,
      legs.map(({ odds }) => odds),
      terms,
    );
  }

  get isFree(): boolean {
    return this.staking.isFree;
  }

  get paid(): number {
    return this.amount(this.sums.paid);
  }

  endNow(book: EventBook): BetEnd | undefined {
    const { legs, staking, paid, terms } = this;
    const states = legs.map((leg) => stateOf(leg, book));
    const now = book.world.now();
    const lost = legs.filter((_leg, place) => states[place] === 'Lost');
    // Where every pick must win, the first lost one is the end.
    if (lost.length && staking.k === legs.length) {
      return { ...NOTHING, state: BetState.Lost, at: Math.min(...lost.map((leg) => endOf(leg, now))) };
    }
    if (states.includes('Pending')) return undefined;
    const at = Math.max(...legs.map((leg) => endOf(leg, now)));
    if (states.every((state) => state === 'Refunded')) {
      return { ...NOTHING, state: BetState.Refunded, at, [this.isFree ? 'freeEarning' : 'earning']: paid };
    }
    const odds = legs.map((leg, place) => finalOdds(leg, states[place]!));
    const sums = sumsOf(staking, odds, terms);
    const [earning, paymentTax] = [this.amount(sums.payout), this.amount(sums.paymentTax)];
    return { ...NOTHING, state: betStateOf(states, earning, paid), at, earning, paymentTax };
  }

  cashOutOffer(book: EventBook, operator: OperatorConfiguration): CashOutOffer {
    const offer = cashOutOffer(this, book, operator);
    return typeof offer === 'number' ? this.amount(offer) : offer;
  }

  record(reader: Reader): BetSystem {
    const { id, placedAt, staking, legs, sums, end } = this;
    const offer = end ? 'none' : this.cashOutOffer(reader.book, reader.operator);
    return {
      id,
      type: staking.type,
      betCategory: BetCategoryType.SportsFixedOdds,
      betDate: new Date(placedAt).toISOString(),
      state: end?.state ?? BetState.Pending,
      isFreeBet: staking.isFree,
      ...(staking.type === 'System' ? { k: staking.k, n: legs.length } : {}),
      betLines: legs.map((leg) => lineRecord(leg, reader)),
      canBeCashedout: typeof offer === 'number',
      ...(typeof offer === 'number' ? { cashoutAmount: offer } : {}),
      totalStake: this.amount(sums.paid - sums.bettingTax),
      systemStake: this.amount(sums.each),
      bettingTaxAmount: this.amount(sums.bettingTax),
      maxPayout: this.amount(sums.payout),
      ...(end ? { paymentTaxAmount: end.paymentTax, earning: end.earning, freeEarning: end.freeEarning } : {}),
    };
  }

  private amount(units: number): number {
    return fromUnits(units, this.terms.decimals);
  }
}

const NOTHING = { earning: 0, paymentTax: 0, freeEarning: 0 };

function betStateOf(states: readonly LegState[], earning: number, paid: number): BetState {
  if (!states.includes('Lost')) return BetState.Won;
  if (!earning) return BetState.Lost;
  return earning >= paid ? BetState.PartialWon : BetState.PartialLost;
}
