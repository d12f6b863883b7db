import { BetLineFailure } from '../../../src/core/wire/bet-failures.ts';
import type { BetLineReason, PlaceBetRequestLine } from '../../../src/core/wire/betting.ts';
import type { EventBetType, EventBetTypeItem, EventOnWire } from '../../../src/core/wire/catalogue.ts';
import type { Leg } from '../../bets/leg.ts';
import { manualOddsBoosts, oddsBoosts, termsOfManualBoost } from '../../world/boosts.ts';
import type { EventBook } from '../../world/event-book.ts';
import type { Match } from '../../world/match.ts';
import { isLiveMarket, marketOfPick, matchOfMarket } from '../../world/odds/definitions.ts';
import type { StakeRules } from '../../world/odds/bet-types.ts';
import type { Language, Text } from '../../world/text.ts';

/** A selection as it is offered at this moment. */
export interface Offer {
  match: Match;
  event: EventOnWire;
  market: EventBetType;
  item: EventBetTypeItem;
}

/** What a line asks for, or why it cannot be had. */
export type Found = { leg: Leg; stakes: StakeRules; isAsian: boolean } | { reason: BetLineReason };

const OPEN_STATES = ['Undisputed', 'AboutToStart', 'Delayed', 'Started'];

export function findOffer(book: EventBook, pickId: number, language: Language = 'en'): Offer | BetLineFailure {
  const marketId = marketOfPick(pickId);
  const match = book.world.find(matchOfMarket(marketId));
  if (!match) return BetLineFailure.OfflineEvent;
  const { stage, state } = book.stateOf(match);
  if (!OPEN_STATES.includes(state)) {
    return ['Finished', 'Settled'].includes(state)
      ? BetLineFailure.TooLate
      : BetLineFailure.EventStateNotCompatibleWithBetting;
  }
  if (stage === 'live' && !isLiveMarket(marketId)) return BetLineFailure.TooLate;
  const event = book.record(match, language, { marketId });
  const [market] = event.eventBetTypes;
  if (!market?.active) return BetLineFailure.OfflineEventBetType;
  if (!market.bettingAllowed) return BetLineFailure.BettingNotAllowed;
  const item = market.eventBetTypeItems.find(({ id }) => id === pickId);
  if (!item?.active || item.odds <= 1) return BetLineFailure.UnavailableFixedOdds;
  return item.bettingAllowed ? { match, event, market, item } : BetLineFailure.BettingNotAllowed;
}

/** The customer takes the odds on the slip, or any. */
export function findLine(book: EventBook, line: PlaceBetRequestLine, acceptsAnyOdds: boolean): Found {
  const found = line.oddsBoostId
    ? findOddsBoost(book, line.oddsBoostId)
    : line.manualOddsBoostId
      ? findManualBoost(book, line.manualOddsBoostId)
      : findSelection(book, line);
  if ('reason' in found || acceptsAnyOdds || found.leg.odds === line.fixedOdds) return found;
  return { reason: { failure: BetLineFailure.FixedOddsChanged, data: found.leg.odds } };
}

function findSelection(book: EventBook, { eventBetTypeId, eventBetTypeItemId: pickId }: PlaceBetRequestLine): Found {
  if (!pickId) return refused(BetLineFailure.FixedOddsWithoutEventBetTypeItem);
  if (marketOfPick(pickId) !== eventBetTypeId) return refused(BetLineFailure.UnknownEventBetTypeItem);
  const offer = findOffer(book, pickId);
  if (typeof offer === 'string') return refused(offer);
  const { match, market, item } = offer;
  const stakes = { least: market.baseAmount, step: market.minimumAmountIncrement, most: market.maximumAmount };
  return { leg: { odds: item.odds, claims: [{ match, pickId }] }, stakes, isAsian: market.isAsian };
}

function findOddsBoost(book: EventBook, id: number): Found {
  const boost = oddsBoosts(book, 'en').find((one) => one.id === id);
  if (!boost) return refused(BetLineFailure.OfflineEvent);
  const offers = boost.details.map(({ eventBetTypeItem }) => findOffer(book, eventBetTypeItem.id));
  const failure = offers.find((offer) => typeof offer === 'string');
  if (failure) return refused(failure);
  const claims = (offers as Offer[]).map(({ match, item }) => ({ match, pickId: item.id }));
  const name = inBoth((language) => oddsBoosts(book, language).find((one) => one.id === id)!.name);
  return {
    leg: { odds: boost.fixedOdds, claims, boost: { kind: 'odds', id, name } },
    stakes: book.stakes,
    isAsian: false,
  };
}

function findManualBoost(book: EventBook, id: number): Found {
  const boost = manualOddsBoosts(book, 'en').find((one) => one.id === id);
  if (!boost) return refused(BetLineFailure.OfflineEvent);
  if (Date.parse(boost.expirationDate) <= book.world.now()) return refused(BetLineFailure.TooLate);
  const { matches, condition } = termsOfManualBoost(book, id);
  const claims = matches.map((match) => ({ match, condition }));
  const name = inBoth((language) => manualOddsBoosts(book, language).find((one) => one.id === id)!.name);
  return {
    leg: { odds: boost.fixedOdds, claims, boost: { kind: 'manual', id, name } },
    stakes: book.stakes,
    isAsian: false,
  };
}

function inBoth(write: (language: Language) => string): Text {
  return { en: write('en'), fr: write('fr') };
}

function refused(failure: BetLineFailure): Found {
  return { reason: { failure } };
}
