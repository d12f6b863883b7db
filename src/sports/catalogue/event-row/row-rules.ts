import type { Event } from '../../../core/wire/catalogue';

/** Markets with a selection for each possible score: the row shows the first ones until it is opened. */
const LONG_MARKETS: readonly number[] = [10094, 20070];
export const SHOWN_OF_LONG_MARKETS = 5;

export function isLongMarket(betTypeId: number): boolean {
  return LONG_MARKETS.includes(betTypeId);
}

/** The match's page on the operator's site of statistics. The feed that has them marks its references. */
export function statisticsAddress(statisticsSite: string | undefined, { sourceRef }: Pick<Event, 'sourceRef'>) {
  return statisticsSite && sourceRef ? `${statisticsSite}/match/${sourceRef.replace('BR-', '')}` : null;
}

/** Whether two records of an event say the same but for its markets, whose odds move all the time. */
export function differsOnlyInMarkets(one: Event, other: Event): boolean {
  const names = Object.keys(one) as (keyof Event)[];
  return (
    one === other ||
    (names.length === Object.keys(other).length &&
      names.every((name) => name === 'eventBetTypes' || one[name] === other[name]))
  );
}
