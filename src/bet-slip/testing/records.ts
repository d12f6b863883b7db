import type { Event, EventBetType } from '../../core/wire/catalogue';
import { BetCategoryType, EventType } from '../../core/wire/enumerations';
import type { OperatorConfiguration } from '../../core/wire/operator-configuration';
import type { BetLine } from '../model/bet-line';

/** A pick of a match, one match for each id, in the bounds from 0.50 to 1,000. */
export function pickOf(id: number, odds: number, changes: Partial<BetLine> = {}): BetLine {
  return {
    betCategoryType: BetCategoryType.SportsFixedOdds,
    eventType: EventType.Match,
    eventId: id,
    eventDate: new Date(Date.now() + 3_600_000),
    betTypeId: 10001,
    eventBetTypeId: id * 10,
    eventBetTypeItemId: id * 100,
    odds,
    active: true,
    bettingAllowed: true,
    baseAmount: 0.5,
    minimumAmountIncrement: 0.1,
    maximumAmount: 1000,
    ...changes,
  };
}

export function operatorOf(changes: Partial<OperatorConfiguration> = {}): OperatorConfiguration {
  return {
    currency: { symbol: '€', numberOfDecimals: 2 },
    operatorFeatures: ['BetSlipModeMultiple', 'BetSlipModeSystem', 'BetCode'],
    ...changes,
  } as OperatorConfiguration;
}

export function marketOf(changes: Partial<EventBetType> = {}): EventBetType {
  return {
    id: 10,
    betTypeId: 10001,
    name: 'Result',
    active: true,
    bettingAllowed: true,
    baseAmount: 0.5,
    minimumAmountIncrement: 0.1,
    maximumAmount: 1000,
    isAsian: false,
    eventBetTypeItems: [],
    ...changes,
  } as unknown as EventBetType;
}

export function matchOf(changes: Partial<Event> = {}): Event {
  return {
    id: 1,
    eventType: EventType.Match,
    name: 'Its own name',
    homeTeamName: 'Larkfield',
    awayTeamName: 'Oakby',
    entryPointId: 101,
    categories: ['First League'],
    expectedStart: new Date(Date.now() + 3_600_000),
    ...changes,
  } as Event;
}
