import { BetCategoryType, EventType } from '../../core/wire/enumerations';
import type { BetLine } from '../model/bet-line';

/** The two-digit draw, of which a slip holds one line for each kind of bet. */
export const TWO_DIGIT_DRAW = 9003;

/** The place of the line on the slip: by its number, else by what it bets on. -1 when it is not there. */
export function findBetLineIndex(line: BetLine, lines: readonly BetLine[]): number {
  return lines.findIndex(isSameAs(line));
}

function isSameAs(line: BetLine): (other: BetLine) => boolean {
  if (line.number) return ({ number }) => number === line.number;
  if (line.oddsBoostId) return ({ oddsBoostId }) => oddsBoostId === line.oddsBoostId;
  if (line.manualOddsBoostId) return ({ manualOddsBoostId }) => manualOddsBoostId === line.manualOddsBoostId;

  const isSameMarket = (other: BetLine): boolean =>
    other.eventBetTypeId === line.eventBetTypeId && other.betCategoryType === line.betCategoryType;
  if (isRacePool(line.betCategoryType) || (isDraw(line) && line.entryPointId === TWO_DIGIT_DRAW)) return isSameMarket;
  if (line.eventBetTypeItemId) {
    return (other) => isSameMarket(other) && other.eventBetTypeItemId === line.eventBetTypeItemId;
  }
  // Two grids may hold the same numbers, and both are bet: only the very same lists are the same grid.
  return (other) => isSameMarket(other) && other.baseList === line.baseList && other.extraList === line.extraList;
}

export function isRacePool(category: BetCategoryType): boolean {
  return (
    category === BetCategoryType.HorseRacingMutualInternationalPool ||
    category === BetCategoryType.HorseRacingMutualOperatorPool
  );
}

export function isDraw({ eventType }: BetLine): boolean {
  return eventType === EventType.DrawGame;
}
