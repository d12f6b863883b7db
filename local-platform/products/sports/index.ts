import { BetLineFailure, BetSlipFailure } from '../../../src/core/wire/bet-failures.ts';
import type { PlaceBetRequestLine } from '../../../src/core/wire/betting.ts';
import { BetCategoryType } from '../../../src/core/wire/enumerations.ts';
import { manualOddsBoosts, oddsBoosts, termsOfManualBoost } from '../../world/boosts.ts';
import type { MatchBook } from '../../world/match-book.ts';
import { marketOfPick } from '../../world/odds/definitions.ts';
import { outcomeOfCondition } from '../../world/odds/settle.ts';
import type { Language, Text } from '../../world/text.ts';
import { type Found, type Product, refused } from '../product.ts';
import { boostLeg, selectionLeg } from './legs.ts';
import { MatchEvent } from './match-event.ts';
import { findOffer, type Offer } from './offer.ts';

/** Races, draws and virtual games have ids from here on. */
const FIRST_OTHER_EVENT = 1_000_000_000;

/** Matches, and the operator's boosts on them. */
export const sports: Product = {
  categoryOf: ({ eventId }) => ((eventId ?? 0) < FIRST_OTHER_EVENT ? BetCategoryType.SportsFixedOdds : undefined),
  types: ['Simple', 'Multiple', 'System'],
  find({ events: { matches } }, line, acceptsAnyOdds) {
    const found = line.oddsBoostId
      ? findOddsBoost(matches, line.oddsBoostId)
      : line.manualOddsBoostId
        ? findManualBoost(matches, line.manualOddsBoostId)
        : findSelection(matches, line);
    if (!('leg' in found) || acceptsAnyOdds || found.leg.odds === line.fixedOdds) return found;
    return { reason: { failure: BetLineFailure.FixedOddsChanged, data: found.leg.odds } };
  },
};

function findSelection(book: MatchBook, { eventBetTypeId, eventBetTypeItemId: pickId }: PlaceBetRequestLine): Found {
  if (!pickId) return refused(BetLineFailure.FixedOddsWithoutEventBetTypeItem);
  if (marketOfPick(pickId) !== eventBetTypeId) return refused(BetLineFailure.UnknownEventBetTypeItem);
  const offer = findOffer(book, pickId);
  if (typeof offer === 'string') return refused(offer);
  const { match, market, item } = offer;
  return {
    leg: selectionLeg(new MatchEvent(book, match), pickId, item.odds),
    stakes: { least: market.baseAmount, step: market.minimumAmountIncrement, most: market.maximumAmount },
    ...(market.isAsian ? { alone: BetSlipFailure.BetSystemCannotHaveAsianBetLines } : {}),
  };
}

function findOddsBoost(book: MatchBook, id: number): Found {
  const boost = oddsBoosts(book, 'en').find((one) => one.id === id);
  if (!boost) return refused(BetLineFailure.OfflineEvent);
  const offers = boost.details.map(({ eventBetTypeItem }) => findOffer(book, eventBetTypeItem.id));
  const failure = offers.find((offer) => typeof offer === 'string');
  if (failure) return refused(failure);
  const picks = (offers as Offer[]).map(({ match, item }) => ({ event: new MatchEvent(book, match), pickId: item.id }));
  const name = inBoth((language) => oddsBoosts(book, language).find((one) => one.id === id)!.name);
  const claims = picks.map(({ event, pickId }) => ({ event, outcome: () => event.outcome(pickId) }));
  const leg = boostLeg(claims, { odds: boost.fixedOdds, name }, (language) => ({
    oddsBoostId: id,
    oddsBoostName: name[language],
    oddsBoostDetails: picks.map(({ event, pickId }) => {
      const { eventBetTypeName, selectionName } = event.names(pickId, language);
      return { ...matchFields(event, language), eventBetTypeName, eventBetTypeItemName: selectionName };
    }),
  }));
  return { leg, stakes: book.stakes, alone: BetSlipFailure.BetSystemCannotHaveOddsBoostBetLines };
}

function findManualBoost(book: MatchBook, id: number): Found {
  const boost = manualOddsBoosts(book, 'en').find((one) => one.id === id);
  if (!boost) return refused(BetLineFailure.OfflineEvent);
  if (Date.parse(boost.expirationDate) <= book.world.now()) return refused(BetLineFailure.TooLate);
  const { matches, condition } = termsOfManualBoost(book, id);
  const claims = matches.map((match) => ({
    event: new MatchEvent(book, match),
    outcome: () => ({ state: outcomeOfCondition(match, condition) }),
  }));
  const name = inBoth((language) => manualOddsBoosts(book, language).find((one) => one.id === id)!.name);
  const leg = boostLeg(claims, { odds: boost.fixedOdds, name }, (language) => ({
    manualOddsBoostId: id,
    manualOddsBoostName: name[language],
    manualOddsBoostDetails: claims.map(({ event }) => matchFields(event, language)),
  }));
  return { leg, stakes: book.stakes, alone: BetSlipFailure.BetSystemCannotHaveOddsBoostBetLines };
}

function matchFields(event: MatchEvent, language: Language) {
  const { eventId, entryPointId, homeTeamName, awayTeamName, eventDate } = event.head(language);
  return { eventId, entryPointId, homeTeamName, awayTeamName, expectedStart: eventDate };
}

function inBoth(write: (language: Language) => string): Exclude<Text, string> {
  return { en: write('en'), fr: write('fr') };
}
