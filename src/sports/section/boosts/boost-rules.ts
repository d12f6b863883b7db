import { applyOddsChangeToOddsBoost } from '../../../core/live/apply-changes';
import type { ManualOddsBoost, OddsBoost } from '../../../core/wire/catalogue';
import type { OddsChanged } from '../../../core/wire/push';
import { isOpen } from '../../catalogue/selection-rule';

// The catalogue hands the same answer to every view and keeps it for a while: what is shown is never changed in place,
// and whether a boost can still be taken is read from the record and the clock.

/** Each selection is open, and no match has begun. */
export function isBoostOpen({ details }: Pick<OddsBoost, 'details'>, now: number): boolean {
  return details.every(
    ({ event, eventBetType, eventBetTypeItem }) =>
      isOpen(eventBetType, eventBetTypeItem) && Date.parse(event.expectedStart) > now,
  );
}

/** The operator offers it, and it has not expired. */
export function isManualBoostOpen({ active, expirationDate }: ManualOddsBoost, now: number): boolean {
  return active && Date.parse(expirationDate) > now;
}

/** The boosts after a message about one market. What it does not concern stays the same object. */
export function withBoostChange(boosts: OddsBoost[], message: OddsChanged): OddsBoost[] {
  const isMeant = ({ details }: OddsBoost) =>
    details.some(({ eventBetType }) => eventBetType.id === message.eventBetTypeId);
  if (!boosts.some(isMeant)) return boosts;
  return boosts.map((boost) => {
    if (!isMeant(boost)) return boost;
    const changed = structuredClone(boost);
    return applyOddsChangeToOddsBoost(changed, message) ? changed : boost;
  });
}

/** When its first match begins. */
export function startOfBoost({ details }: Pick<OddsBoost, 'details'>): Date | null {
  const starts = details.map(({ event }) => Date.parse(event.expectedStart));
  return starts.length ? new Date(Math.min(...starts)) : null;
}

export interface ManualOddsByEvent {
  /** Null for a boost that stands alone. */
  eventId: number | null;
  manualOddsList: ManualOddsBoost[];
}

/** The boosts of one event together, where the first of them stands. */
export function groupByEvent(boosts: readonly ManualOddsBoost[]): ManualOddsByEvent[] {
  const groups: ManualOddsByEvent[] = [];
  for (const boost of boosts) {
    const eventId = boost.eventId ?? null;
    const known = eventId === null ? undefined : groups.find((group) => group.eventId === eventId);
    if (known) known.manualOddsList.push(boost);
    else groups.push({ eventId, manualOddsList: [boost] });
  }
  return groups;
}
