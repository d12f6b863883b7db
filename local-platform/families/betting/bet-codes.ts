import { randomInt } from 'node:crypto';
import { BetCodeErrorCode, BetLineFailure, BetSlipFailure } from '../../../src/core/wire/bet-failures.ts';
import type { BetCodeContent, BetCodeLine, BetCodeRequest } from '../../../src/core/wire/betting.ts';
import { ApiFailure } from '../../core/api-failure.ts';
import { manualOddsBoosts, oddsBoosts } from '../../world/boosts.ts';
import type { MatchBook } from '../../world/match-book.ts';
import { isLiveMarket, marketOfPick, matchOfMarket } from '../../world/odds/definitions.ts';
import type { Language } from '../../world/text.ts';
import { findOffer } from '../../products/sports/offer.ts';

const DIGITS = 8;

type SharedPicks = Pick<BetCodeRequest, 'eventBetTypeItemIds' | 'oddsBoostId' | 'manualOddsBoostId' | 'betSystemType'>;

/** Picks under a number that friends can type. */
export class BetCodes {
  private readonly book: MatchBook;
  private readonly shared = new Map<string, { picks: SharedPicks; until: number }>();

  constructor(book: MatchBook) {
    this.book = book;
  }

  reset(): void {
    this.shared.clear();
  }

  /** The code lasts until the first of the matches begins, or, for one that is being played, ends. */
  share(picks: SharedPicks): string {
    const boosts = this.boostLines(picks, 'en');
    const isGone = boosts.length < [picks.oddsBoostId, picks.manualOddsBoostId].filter(Boolean).length;
    if (isGone) refuseLine(1, BetLineFailure.OfflineEvent);
    const ends = [
      ...picks.eventBetTypeItemIds.map((pickId, place) => this.endOf(pickId, place + 1)),
      ...boosts.flatMap(
        ({ oddsBoost }) => oddsBoost?.details.map(({ event }) => Date.parse(event.expectedStart)) ?? [],
      ),
      ...boosts.flatMap(({ manualOddsBoost }) => (manualOddsBoost ? Date.parse(manualOddsBoost.expirationDate) : [])),
    ];
    if (!ends.length) throw new ApiFailure(400, BetSlipFailure.BetLinesMustNotBeEmpty);
    let code: string;
    do code = String(randomInt(10 ** (DIGITS - 1), 10 ** DIGITS));
    while (this.shared.has(code));
    this.shared.set(code, { picks, until: Math.min(...ends) });
    return code;
  }

  open(code: string, language: Language): BetCodeContent<string> {
    const shared = this.shared.get(code.trim());
    if (!shared) throw new ApiFailure(400, BetCodeErrorCode.NoBetFound);
    const { picks, until } = shared;
    const betLines = [
      ...picks.eventBetTypeItemIds.flatMap((pickId) => this.pickLine(pickId, language)),
      ...this.boostLines(picks, language),
    ];
    if (until <= this.book.world.now() || !betLines.length) throw new ApiFailure(400, BetCodeErrorCode.Expired);
    return { betLines, betSystemType: picks.betSystemType };
  }

  private endOf(pickId: number, number: number): number {
    const offer = findOffer(this.book, pickId);
    if (typeof offer === 'string') return refuseLine(number, offer);
    const { course, fixture } = offer.match;
    return isLiveMarket(offer.market.id) ? course.end : fixture.start;
  }

  /** A market that only rests comes along, one that is gone does not. */
  private pickLine(pickId: number, language: Language): BetCodeLine<string>[] {
    const marketId = marketOfPick(pickId);
    const match = this.book.world.find(matchOfMarket(marketId));
    const event = match && this.book.record(match, language, { marketId });
    const eventBetType = event?.eventBetTypes[0];
    const eventBetTypeItem = eventBetType?.eventBetTypeItems.find(({ id }) => id === pickId);
    return eventBetTypeItem ? [{ event, eventBetType, eventBetTypeItem }] : [];
  }

  private boostLines({ oddsBoostId, manualOddsBoostId }: SharedPicks, language: Language): BetCodeLine<string>[] {
    return [
      ...oddsBoosts(this.book, language).flatMap((oddsBoost) => (oddsBoost.id === oddsBoostId ? [{ oddsBoost }] : [])),
      ...manualOddsBoosts(this.book, language).flatMap((manualOddsBoost) =>
        manualOddsBoost.id === manualOddsBoostId ? [{ manualOddsBoost }] : [],
      ),
    ];
  }
}

function refuseLine(number: number, failure: BetLineFailure): never {
  throw new ApiFailure(400, BetSlipFailure.BetLineFailures, { [number]: [{ failure }] });
}
