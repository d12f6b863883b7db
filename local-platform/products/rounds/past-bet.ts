import { BetCategoryType } from '../../../src/core/wire/enumerations.ts';
import { legOf } from '../../bets/leg.ts';
import { endedSo, type OtherBet } from '../../past/other-bet.ts';
import type { RoundBook } from '../../world/round-book.ts';
import { RoundEvent } from './round-event.ts';

/** An item of the next match or race of a virtual product. */
export function virtualBet(book: RoundBook, at: number, productId: number, isWon: boolean): OtherBet {
  const [round] = book.next(productId, 1, at);
  const event = new RoundEvent(book, round!);
  const [market] = book.course(round!).markets;
  const legs = market!.choices.map(({ odds }, choice) => legOf(event, { market: 0, choice }, odds));
  return { category: BetCategoryType.VirtualFixedOdds, leg: endedSo(legs, isWon) };
}
