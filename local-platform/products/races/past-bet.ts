import { legOf } from '../../bets/leg.ts';
import { endedSo, type OtherBet } from '../../past/other-bet.ts';
import type { RaceBook } from '../../world/race-book.ts';
import { categoryOfPool } from '../../world/races/race-record.ts';
import { DAY } from '../../world/time.ts';
import { RaceEvent, type RacePick } from './race-event.ts';

/** The winner of a race of the next day, or a horse that came in behind. */
export function raceBet(book: RaceBook, at: number, betTypeId: number, isWon: boolean): OtherBet {
  const race = book.ofDay('en', at + DAY).at(betTypeId % 7)!;
  const { id } = race.eventBetTypes.find((pool) => pool.betTypeId === betTypeId)!;
  const event = new RaceEvent(book, race.id);
  const legs = race.runners.map(({ number }) => {
    const pick: RacePick = {
      betTypeId,
      bases: [number],
      others: [],
      named: [number],
      horses: 1,
      hasChosenSize: false,
      isOrdered: false,
      allOrders: false,
    };
    return legOf(event, pick);
  });
  return { category: categoryOfPool(id), leg: endedSo(legs, isWon) };
}
