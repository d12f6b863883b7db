import { BetCategoryType } from '../../../src/core/wire/enumerations.ts';
import { legOf } from '../../bets/leg.ts';
import { endedSo, type OtherBet } from '../../past/other-bet.ts';
import type { VirtualBook } from '../../world/virtual-book.ts';
import { VirtualBetEvent } from './virtual-event.ts';

/** An item of the next match or race of a virtual product. */
export function virtualBet(book: VirtualBook, at: number, productId: number, isWon: boolean): OtherBet {
  const [fixture] = book.next(productId, 1, at);
  const event = new VirtualBetEvent(book, fixture!);
  const [market] = book.course(fixture!).markets;
  const legs = market!.choices.map(({ odds }, choice) => legOf(event, { market: 0, choice }, odds));
  return { category: BetCategoryType.VirtualFixedOdds, leg: endedSo(legs, isWon) };
}
