import { BetCategoryType, BetState, PreEventOrLiveType } from '../../src/core/wire/enumerations.ts';
import type { OperatorConfiguration } from '../../src/core/wire/operator-configuration.ts';
import type { BetSystem, BetSystemLine } from '../../src/core/wire/placed-bet.ts';
import type { EventBook } from '../world/event-book.ts';
import { fill, inLanguage, type Language } from '../world/text.ts';
import { cashOutOffer } from './cash-out.ts';
import { type Claim, type Leg, selectionOf, stateOf } from './leg.ts';
import type { PlacedBet } from './placed-bet.ts';
import { fromUnits } from './units.ts';

interface Reader {
  book: EventBook;
  operator: OperatorConfiguration;
  language: Language;
}

/** A bet as its customer is told of it. */
export function betRecord(bet: PlacedBet, reader: Reader): BetSystem {
  const { id, placedAt, staking, legs, sums, terms, end } = bet;
  const amount = (units: number): number => fromUnits(units, terms.decimals);
  const offer = end ? 'none' : cashOutOffer(bet, reader.book, reader.operator);
  return {
    id,
    type: staking.type,
    betCategory: BetCategoryType.SportsFixedOdds,
    betDate: new Date(placedAt).toISOString(),
    state: end?.state ?? BetState.Pending,
    isFreeBet: staking.isFree,
    ...(staking.type === 'System' ? { k: staking.k, n: legs.length } : {}),
    betLines: legs.map((leg) => lineRecord(leg, reader)),
    canBeCashedout: typeof offer === 'number',
    ...(typeof offer === 'number' ? { cashoutAmount: amount(offer) } : {}),
    totalStake: amount(sums.paid - sums.bettingTax),
    systemStake: amount(sums.each),
    bettingTaxAmount: amount(sums.bettingTax),
    maxPayout: amount(sums.payout),
    ...(end
      ? {
          paymentTaxAmount: amount(end.paymentTax),
          earning: amount(end.earning),
          freeEarning: amount(end.freeEarning),
        }
      : {}),
  };
}

function lineRecord(leg: Leg, { book, language }: Reader): BetSystemLine {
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

type BoostReader = Pick<Reader, 'book' | 'language'>;

function oddsBoostFields(
  oddsBoostId: number,
  oddsBoostName: string,
  claims: readonly Claim[],
  reader: BoostReader,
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
  reader: BoostReader,
): Partial<BetSystemLine> {
  const manualOddsBoostDetails = claims.map((claim) => matchFields(claim, reader));
  return { manualOddsBoostId, manualOddsBoostName, manualOddsBoostDetails };
}

function matchFields({ match }: Claim, { book, language }: BoostReader) {
  const { id, entryPointId, homeTeamName, awayTeamName, expectedStart } = book.record(match, language, 'none');
  return { eventId: id, entryPointId, homeTeamName: homeTeamName!, awayTeamName: awayTeamName!, expectedStart };
}
