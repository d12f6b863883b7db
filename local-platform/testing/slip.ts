import type { PlaceBetRequest, PlaceBetRequestLine } from '../../src/core/wire/betting.ts';
import type { EventBetTypeItem, EventOnWire } from '../../src/core/wire/catalogue.ts';
import type { OpenPlatform } from './open-platform.ts';

export const SOCCER = 101;

/** The next soccer matches, with the markets that lists show. None of them begins while a test bets on it. */
export async function comingSoccer(platform: OpenPlatform, count = 5): Promise<EventOnWire[]> {
  const path = `catalogue/events/sports?entryPointId=${SOCCER}&length=${count + 15}`;
  const matches = await platform.get<EventOnWire[]>(path);
  const soon = Date.now() + 60_000;
  return matches.filter(({ expectedStart }) => Date.parse(expectedStart) > soon).slice(0, count);
}

/** The pick with the lowest odds on the result of a match. */
export function favouriteOf(event: EventOnWire): EventBetTypeItem {
  return event.eventBetTypes[0]!.eventBetTypeItems.reduce((best, item) => (item.odds < best.odds ? item : best));
}

function lineOf(event: EventOnWire, place: number, stake: number | null): PlaceBetRequestLine {
  const { id, odds } = favouriteOf(event);
  return {
    number: place + 1,
    eventId: event.id,
    eventBetTypeId: event.eventBetTypes[0]!.id,
    eventBetTypeItemId: id,
    fixedOdds: odds,
    nonRunners: null,
    stake,
  };
}

/** The world runs: prices may move between a test's reading and its bet. */
const REST = { bettingTax: 0, acceptOddsChange: true, useFreeBet: false, betSystems: null } as const;

export function single(event: EventOnWire, stake: number): PlaceBetRequest {
  return singles([event], stake);
}

/** The same stake on each pick. */
export function singles(events: readonly EventOnWire[], stake: number): PlaceBetRequest {
  const betLines = events.map((event, place) => lineOf(event, place, stake));
  const payouts = betLines.map(({ fixedOdds }) => floored(stake * fixedOdds!));
  const maxPayout = floored(payouts.reduce((sum, payout) => sum + payout, 0));
  return { ...REST, type: 'Simple', betLines, totalStake: stake * events.length, maxPayout };
}

/** Without the operator's bonus: fewer than three picks, or the caller corrects the payout. */
export function multiple(events: readonly EventOnWire[], stake: number): PlaceBetRequest {
  const betLines = events.map((event, place) => lineOf(event, place, null));
  const odds = betLines.reduce((product, { fixedOdds }) => product * fixedOdds!, 1);
  return { ...REST, type: 'Multiple', betLines, totalStake: stake, maxPayout: floored(stake * odds) };
}

function floored(amount: number): number {
  return Math.floor(Number((amount * 100).toFixed(5))) / 100;
}
