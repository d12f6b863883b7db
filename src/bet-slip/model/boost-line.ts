import type { ManualOddsBoost, OddsBoost } from '../../core/wire/catalogue';
import { BetCategoryType } from '../../core/wire/enumerations';
import { leastCommonMultiple } from '../pricing/combinatorics';
import type { BetLine } from './bet-line';

/** Several selections at one better price. The operator's own stake rules go before those of the markets. */
export function createOddsBoostBetLine(oddsBoost: OddsBoost): BetLine {
  const markets = oddsBoost.details.map(({ eventBetType }) => eventBetType);
  const increments = markets.map(({ minimumAmountIncrement }) => minimumAmountIncrement);
  return {
    betCategoryType: BetCategoryType.SportsFixedOdds,
    active: markets.every(({ active }) => active),
    bettingAllowed: markets.every(({ bettingAllowed }) => bettingAllowed),
    oddsBoostId: oddsBoost.id,
    // A copy of its own: the page brings its record up to date in place.
    oddsBoost: structuredClone(oddsBoost),
    odds: oddsBoost.fixedOdds,
    baseAmount: oddsBoost.customerMinAmount || Math.max(...markets.map(({ baseAmount }) => baseAmount)),
    maximumAmount: oddsBoost.customerMaxAmount || Math.min(...markets.map(({ maximumAmount }) => maximumAmount)),
    minimumAmountIncrement:
      oddsBoost.customerIncrement || (increments.length > 1 ? leastCommonMultiple(increments) : increments[0]),
  };
}

/** An offer of the operator, alone or tied to an event. */
export function createManualOddsBoostBetLine(manualOddsBoost: ManualOddsBoost): BetLine {
  const { id, active, fixedOdds, baseAmount, maximumAmount, minimumAmountIncrement, entryPointId, eventId } =
    manualOddsBoost;
  return {
    betCategoryType: BetCategoryType.SportsFixedOdds,
    active,
    bettingAllowed: true,
    manualOddsBoostId: id,
    manualOddsBoost: { ...manualOddsBoost },
    odds: fixedOdds,
    baseAmount,
    maximumAmount,
    minimumAmountIncrement,
    entryPointId,
    eventId,
  };
}
