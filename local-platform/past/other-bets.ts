import { BetCategoryType, type EventType } from '../../src/core/wire/enumerations.ts';
import type { BetSystemLine } from '../../src/core/wire/placed-bet.ts';
import { drawRecord, drawsBetween } from '../world/draws.ts';
import { racesOf } from '../world/races.ts';
import type { Language } from '../world/text.ts';
import { DAY, HOUR, MINUTE } from '../world/time.ts';
import { nextRounds, roundRecord } from '../world/virtual.ts';
import type { OtherBet } from './past-writer.ts';

const WON_OR_LOST = { true: 'Won', false: 'Lost' } as const;

/** The winner of a race of that day, or a horse that came in behind. */
export function raceBet(at: number, category: BetCategoryType, betTypeId: number, isWon: boolean): OtherBet {
  const day = Math.floor(at / DAY) - 1;
  const races = (language: Language) => racesOf(day, at + DAY, language);
  const { id, expectedStart, runners } = races('en').at(betTypeId % 7)!;
  const runner = runners.find(({ arrivalPosition }) => arrivalPosition === (isWon ? 1 : 5))!;
  return {
    category,
    odds: isWon ? runner.winnerProbableOdds : 0,
    endedAt: Date.parse(expectedStart) + 10 * MINUTE,
    line(language): BetSystemLine {
      const race = races(language).find((one) => one.id === id)!;
      return {
        state: WON_OR_LOST[`${isWon}`],
        eventId: id,
        eventName: race.name,
        eventDate: expectedStart,
        eventType: race.eventType,
        entryPointId: race.entryPointId,
        eventBetTypeName: race.eventBetTypes.find((one) => one.betTypeId === betTypeId % 1000)?.name ?? '',
        selectionName: `${runner.number} ${runner.horseName}`,
        selectionType: betTypeId,
        meetingNumber: race.meeting.number,
        raceNumber: race.number,
        booster: false,
        allOrders: false,
      };
    },
  };
}

/** A two-digit number of the next draw of that kind: the end of the first number drawn wins 50 for 1. */
export function borletteBet(at: number, isWon: boolean): OtherBet {
  const BORLETTE = { entryPointId: 9003, betTypeId: 40035, pays: 50 };
  const draw = drawsBetween(at, at + DAY).find(
    (one) => drawRecord(one, at, 'en').entryPointId === BORLETTE.entryPointId,
  )!;
  const [, ...drawn] = drawRecord(draw, at + 2 * DAY, 'en')
    .result!.split(' ')
    .map(Number) as [number, ...number[]];
  const ends = drawn.map((number) => number % 100);
  const missed = Array.from({ length: 100 }, (_one, number) => number).find((number) => !ends.includes(number))!;
  const number = isWon ? ends[0]! : missed;
  return {
    category: BetCategoryType.DrawGame,
    odds: isWon ? BORLETTE.pays : 0,
    endedAt: draw.at + HOUR,
    line(language): BetSystemLine {
      const event = drawRecord(draw, at, language);
      return {
        state: WON_OR_LOST[`${isWon}`],
        eventId: event.id,
        eventName: event.name!,
        eventDate: event.expectedStart,
        eventType: event.eventType,
        entryPointId: event.entryPointId,
        eventBetTypeName: event.eventBetTypes[0]!.name,
        selectionName: String(number).padStart(2, '0'),
        selectionType: BORLETTE.betTypeId,
        betTypeId: BORLETTE.betTypeId,
        baseList: [number],
        extraList: [],
        selectionDigest: String(number),
      };
    },
  };
}

/** The next match or race of a virtual product. */
export function virtualBet(at: number, productId: number, isWon: boolean): OtherBet {
  const [round] = nextRounds(productId, at, 1) as [ReturnType<typeof nextRounds>[0]];
  const { odds } = roundRecord(round, at, 'en').eventBetTypes[0]!.eventBetTypeItems[0]!;
  return {
    category: BetCategoryType.VirtualFixedOdds,
    odds: isWon ? odds : 0,
    endedAt: round.at + 3 * MINUTE,
    line(language): BetSystemLine {
      const event = roundRecord(round, at, language);
      const [market] = event.eventBetTypes;
      const [item] = market!.eventBetTypeItems;
      return {
        state: WON_OR_LOST[`${isWon}`],
        eventId: event.id,
        eventName: event.name ?? `${event.homeTeamName} - ${event.awayTeamName}`,
        eventDate: event.expectedStart,
        eventType: event.eventType satisfies EventType,
        entryPointId: event.entryPointId,
        eventBetTypeName: market!.name,
        selectionName: item!.longName!,
        selectionType: market!.betTypeId,
        odds,
        ...(event.homeTeamName ? { homeTeamName: event.homeTeamName, awayTeamName: event.awayTeamName! } : {}),
      };
    },
  };
}
