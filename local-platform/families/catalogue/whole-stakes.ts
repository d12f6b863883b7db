import type { Operator } from '../../core/operator.ts';
import { BET_TYPES } from '../../world/odds/bet-types.ts';

interface Staked {
  baseAmount: number;
  minimumAmountIncrement: number;
}

/** Draws and races are written with small stakes. Money without cents has none of them. */
export function inMoneyOf<Event extends { eventBetTypes: Staked[] }>({ configuration }: Operator, event: Event): Event {
  if (configuration.currency.numberOfDecimals) return event;
  const { least, step } = BET_TYPES.wholeStakes;
  const eventBetTypes = event.eventBetTypes.map((market) => ({
    ...market,
    baseAmount: Math.max(least, Math.ceil(market.baseAmount)),
    minimumAmountIncrement: Math.max(step, Math.ceil(market.minimumAmountIncrement)),
  }));
  return { ...event, eventBetTypes };
}
