import type { BetLine, MultiplierChoice } from '../model/bet-line';

/** A line with what its selection costs; null while the selection is incomplete. */
export interface PricedLine {
  readonly betLine: BetLine;
  readonly amount: number | null;
}

export const ONLY_ONCE: readonly MultiplierChoice[] = [{ value: 1, label: '1' }];

export function choiceOf(value: number): MultiplierChoice {
  return { value, label: String(value) };
}
