import { type BetCategoryType, BetState } from '../../src/core/wire/enumerations.ts';
import type { BetSystem, BetSystemLine } from '../../src/core/wire/placed-bet.ts';
import type { Language } from '../world/text.ts';
import type { BetEnd, CashOutOffer, PlacedBet, Reader } from './placed-bet.ts';
import { type Sums, sumsOf } from './sums.ts';
import type { Terms } from './terms.ts';
import { fromUnits, toUnits } from './units.ts';

/** A single bet on a race, a draw or a virtual round that is over. */
export interface WrittenBetPlan {
  id: number;
  placedAt: number;
  stake: number;
  category: BetCategoryType;
  /** What it has paid for each unit staked; 0 when it was lost. */
  odds: number;
  endedAt: number;
  line: (language: Language) => BetSystemLine;
  terms: Terms;
}

export class WrittenBet implements PlacedBet {
  readonly isFree = false;
  end?: BetEnd;
  private readonly result: BetEnd;
  private readonly plan: WrittenBetPlan;
  private readonly sums: Sums;

  constructor(plan: WrittenBetPlan) {
    const { stake, odds, terms, endedAt } = plan;
    const { decimals } = terms;
    this.plan = plan;
    this.sums = sumsOf({ type: 'Simple', k: 1, stake: toUnits(stake, decimals), isFree: false }, [odds], terms);
    this.result = {
      state: odds ? BetState.Won : BetState.Lost,
      at: endedAt,
      earning: fromUnits(this.sums.payout, decimals),
      paymentTax: fromUnits(this.sums.paymentTax, decimals),
      freeEarning: 0,
    };
  }

  get id(): number {
    return this.plan.id;
  }

  get placedAt(): number {
    return this.plan.placedAt;
  }

  get paid(): number {
    return fromUnits(this.sums.paid, this.plan.terms.decimals);
  }

  endNow(): BetEnd {
    return this.result;
  }

  cashOutOffer(): CashOutOffer {
    return 'never';
  }

  record({ language }: Reader): BetSystem {
    const { id, placedAt, category, line, terms } = this.plan;
    const { state, earning, paymentTax } = this.end ?? this.result;
    const each = fromUnits(this.sums.each, terms.decimals);
    return {
      id,
      type: 'Simple',
      betCategory: category,
      betDate: new Date(placedAt).toISOString(),
      state,
      betLines: [line(language)],
      totalStake: each,
      systemStake: each,
      bettingTaxAmount: fromUnits(this.sums.bettingTax, terms.decimals),
      paymentTaxAmount: paymentTax,
      earning,
    };
  }
}
