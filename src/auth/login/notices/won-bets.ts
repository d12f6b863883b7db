import { fixFloatPrecision } from '../../../core/money/rounding';
import { BetSystemType } from '../../../core/wire/enumerations';
import type { BetSystem } from '../../../core/wire/placed-bet';

/** Odds of the whole bet: a multiple's are the product of its picks, any other bet shows its first pick's. */
export function oddsOf({ type, betLines }: Pick<BetSystem, 'type' | 'betLines'>): number | undefined {
  if (type !== BetSystemType.Multiple || !betLines.some(({ odds }) => odds)) return betLines[0]?.odds;
  return fixFloatPrecision(betLines.reduce((product, { odds }) => product * (odds || 1), 1));
}

export function totalGains(bets: readonly Pick<BetSystem, 'earning'>[]): number {
  return fixFloatPrecision(bets.reduce((sum, { earning }) => sum + (earning ?? 0), 0));
}

/** Key of the line that counts the bets. */
export function countKey(count: number, onlyForCurrentMonth: boolean): string {
  return `NOTIFS.WONBET${count > 1 ? 'S' : ''}${onlyForCurrentMonth ? '.FORCURRENTMONTH' : ''}`;
}
