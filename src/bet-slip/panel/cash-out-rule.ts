import { BetCategoryType } from '../../core/wire/enumerations';
import type { OperatorConfiguration } from '../../core/wire/operator-configuration';
import type { SentSlip } from '../model/bet-slip';
import { BetSlipMode } from '../model/bet-slip-mode';
import { isUnavailable } from '../validity/availability';

/** Whether a bet on this slip could be cashed out before its end. */
export function canBeCashedOut(
  { betCategory, betLines, betSlipMode, amounts }: SentSlip,
  { cashoutConfiguration }: OperatorConfiguration,
): boolean {
  const types = cashoutConfiguration?.betTypesPerEntryPoints;
  return (
    betCategory === BetCategoryType.SportsFixedOdds &&
    betSlipMode !== BetSlipMode.Systems &&
    !amounts.useFreeBet &&
    betLines.length > 0 &&
    betLines.every(
      (line) =>
        !isUnavailable(line) &&
        !!line.eventBetTypeItemId &&
        !!types?.[line.entryPointId ?? 0]?.includes(line.betTypeId ?? 0),
    )
  );
}
