import { BetCategoryType, DrawGameBetType } from '../../../src/core/wire/enumerations.ts';
import { legOf } from '../../bets/leg.ts';
import { endedSo, type OtherBet } from '../../past/other-bet.ts';
import type { DrawBook } from '../../world/draw-book.ts';
import { DAY } from '../../world/time.ts';
import { DrawEvent } from './draw-event.ts';

/** A number of the next Borlette. */
export function borletteBet(book: DrawBook, at: number, isWon: boolean): OtherBet {
  const isBorlette = ({ id }: { id: number }): boolean => id === DrawGameBetType.Borlette;
  const draw = book.between(at, at + DAY).find(({ kind }) => kind.betTypes.some(isBorlette))!;
  const betType = draw.kind.betTypes.find(isBorlette)!;
  const event = new DrawEvent(book, draw);
  const legs = Array.from({ length: 100 }, (_one, number) =>
    legOf(event, { betType, numbers: [String(number).padStart(2, '0')], extra: [] }),
  );
  return { category: BetCategoryType.DrawGame, leg: endedSo(legs, isWon) };
}
