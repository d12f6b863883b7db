import type { BetLineStateType } from '../../src/core/wire/enumerations.ts';
import type { OperatorConfiguration } from '../../src/core/wire/operator-configuration.ts';
import type { BetSystemLine } from '../../src/core/wire/placed-bet.ts';
import type { Language } from '../world/text.ts';

export type LegState = Exclude<BetLineStateType, 'Unknown' | 'Cancelled'>;
export interface LegResult {
  state: LegState;
  /** What each unit staked on it pays: 0 when it was lost, 1 when the stake comes back. */
  odds: number;
  /** How much of that is stake that comes back, where only a part of it does. */
  refunded?: number;
}

/** One pick of a bet, as the bet sees it. */
export interface Leg {
  readonly eventId: number;
  /** What each unit staked pays at most. Absent where only the result says it, as in a pool. */
  readonly odds?: number;
  /** What has become of it by now. */
  result(): LegResult;
  /** When its last event was over, or will be. */
  readonly end: number;
  /** As the customer's history tells it. */
  line(language: Language): BetSystemLine;
  /** For a bet that is ended early: the odds of today, or none. Absent where bets stay until their end. */
  oddsToday?(operator: OperatorConfiguration): number | 'none' | 'never';
}

/** What the result of an event makes of a pick. Without odds, one that has won pays those at which it was taken. */
export interface Outcome {
  state: Exclude<LegState, 'Pending'>;
  odds?: number;
  refunded?: number;
}

/**
 * What is bet on: a match, a race, a draw or a virtual game. Each kind speaks for itself, so that a bet needs to know
 * none of them. `Pick` is whatever can be picked of it.
 */
export interface BetEvent<Pick> {
  readonly id: number;
  /** Open until its result counts. Off when there will be none: the stakes come back. */
  readonly state: 'open' | 'over' | 'off';
  readonly end: number;
  /** Asked only once it is over. */
  outcome(pick: Pick): Outcome;
  line(pick: Pick, language: Language): Omit<BetSystemLine, 'state'>;
}

/** A pick of one event. */
export function legOf<Pick>(event: BetEvent<Pick>, pick: Pick, odds?: number): Leg {
  const result = (): LegResult => resultOf(event, () => event.outcome(pick), odds);
  return {
    eventId: event.id,
    odds,
    result,
    get end() {
      return event.end;
    },
    line: (language) => ({ odds, ...event.line(pick, language), state: result().state }),
  };
}

const PAYS: Partial<Record<LegState, number>> = { Lost: 0, Refunded: 1 };

export function resultOf({ state }: Pick<BetEvent<never>, 'state'>, outcome: () => Outcome, taken = 0): LegResult {
  if (state === 'open') return { state: 'Pending', odds: taken };
  const known: Outcome = state === 'off' ? { state: 'Refunded' } : outcome();
  return { ...known, odds: known.odds ?? PAYS[known.state] ?? taken };
}
