import type { BetLine } from '../model/bet-line';

/** The text that says why the line cannot be bet now; null for one that can. */
export function closedReason(line: BetLine, closed = 'BETLINE.FAILURES.OFFLINEEVENTBETTYPE'): string | null {
  if (line.failure) return `BETLINE.FAILURES.${line.failure.toUpperCase()}`;
  if (line.disabled) return 'BETLINE.FAILURES.TOOLATE';
  if (line.betStop) return 'BETLINE.FAILURES.BETSTOP';
  return line.active === false || line.bettingAllowed === false ? closed : null;
}

/** The pick in a few words. */
export function pickName(line: BetLine): string {
  const { eventBetTypeItemName, eventBetTypeName, oddsBoost, manualOddsBoost, eventName } = line;
  return eventBetTypeItemName ?? oddsBoost?.name ?? manualOddsBoost?.name ?? eventBetTypeName ?? eventName ?? '';
}

/** The numbers of a line as one short text, in brackets when several combinations are bet. */
export function selectionText({ combinations, baseList, extraList }: BetLine): string {
  const numbers = `${baseList?.join('-') ?? ''}${extraList ? `/${extraList.join('-')}` : ''}`;
  return combinations?.length ? `[${numbers}]` : numbers;
}
