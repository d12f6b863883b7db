import { BetLineFailure } from '../../../src/core/wire/bet-failures.ts';
import type { EventBetType, EventBetTypeItem, EventOnWire } from '../../../src/core/wire/catalogue.ts';
import type { MatchBook } from '../../world/match-book.ts';
import type { Match } from '../../world/match.ts';
import { isLiveMarket, marketOfPick, matchOfMarket } from '../../world/odds/definitions.ts';
import type { Language } from '../../world/text.ts';

/** A selection as it is offered at this moment. */
export interface Offer {
  match: Match;
  event: EventOnWire;
  market: EventBetType;
  item: EventBetTypeItem;
}

const OPEN_STATES = ['Undisputed', 'AboutToStart', 'Delayed', 'Started'];

export function findOffer(book: MatchBook, pickId: number, language: Language = 'en'): Offer | BetLineFailure {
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
