import { PreEventOrLiveType } from '../../src/core/wire/enumerations.ts';
import type { BetSystemLine } from '../../src/core/wire/placed-bet.ts';
import { fill, inLanguage } from '../world/text.ts';
import { type Claim, type Leg, selectionOf, stateOf } from './leg.ts';
import type { Reader } from './placed-bet.ts';

/** Texts in the reader's language, and what is known by now. */
type Told = Pick<Reader, 'book' | 'language'>;

/** A pick as its customer is told of it. */
export function lineRecord(leg: Leg, { book, language }: Told): BetSystemLine {
  const { claims, boost, odds } = leg;
  const [claim] = claims as [Claim];
  const event = book.record(claim.match, language, 'none');
  const line = {
    state: stateOf(leg, book),
    eventId: event.id,
    eventName: `${event.homeTeamName} - ${event.awayTeamName}`,
    eventDate: event.expectedStart,
    eventType: event.eventType,
    entryPointId: event.entryPointId,
    odds,
    homeTeamName: event.homeTeamName!,
    awayTeamName: event.awayTeamName!,
    isLive: event.willBeOfferedLive,
    categories: event.categories,
  };
  if (boost) {
    const name = inLanguage(boost.name, language);
    const own = boost.kind === 'odds' ? oddsBoostFields : manualBoostFields;
    const preEventOrLive = PreEventOrLiveType.PreEvent;
    return {
      ...line,
      selectionName: name,
      selectionType: 0,
      preEventOrLive,
      ...own(boost.id, name, claims, { book, language }),
    };
  }
  const { market, pick } = selectionOf(claim)!;
  // A running match has no result yet.
  const hasResult = book.stateOf(claim.match).stage === 'over' && event.scores;
  return {
    ...line,
    eventBetTypeName: fill(market.betType.name, market.places, language),
    eventBetTypeItemId: pick.id,
    selectionName: fill(pick.long, pick.places, language),
    selectionType: market.betTypeId,
    preEventOrLive: market.isLive ? PreEventOrLiveType.Live : PreEventOrLiveType.PreEvent,
    displayId: event.displayId,
    ...(hasResult
      ? { scores: event.scores!, homeTeamScore: event.homeTeamScore!, awayTeamScore: event.awayTeamScore! }
      : {}),
  };
}

function oddsBoostFields(
  oddsBoostId: number,
  oddsBoostName: string,
  claims: readonly Claim[],
  reader: Told,
): Partial<BetSystemLine> {
  const oddsBoostDetails = claims.map((claim) => {
    const { market, pick } = selectionOf(claim)!;
    return {
      ...matchFields(claim, reader),
      eventBetTypeName: fill(market.betType.name, market.places, reader.language),
      eventBetTypeItemName: fill(pick.long, pick.places, reader.language),
    };
  });
  return { oddsBoostId, oddsBoostName, oddsBoostDetails };
}

function manualBoostFields(
  manualOddsBoostId: number,
  manualOddsBoostName: string,
  claims: readonly Claim[],
  reader: Told,
): Partial<BetSystemLine> {
  const manualOddsBoostDetails = claims.map((claim) => matchFields(claim, reader));
  return { manualOddsBoostId, manualOddsBoostName, manualOddsBoostDetails };
}

function matchFields({ match }: Claim, { book, language }: Told) {
  const { id, entryPointId, homeTeamName, awayTeamName, expectedStart } = book.record(match, language, 'none');
  return { eventId: id, entryPointId, homeTeamName: homeTeamName!, awayTeamName: awayTeamName!, expectedStart };
}
