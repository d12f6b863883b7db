import type { EventBetType, EventBetTypeItem, EventOnWire } from '../../../src/core/wire/catalogue.ts';
import type { EventChanged, OddsChanged, OddsChangedItem } from '../../../src/core/wire/push.ts';

const FIELDS = ['homeTeamScore', 'awayTeamScore', 'scores', 'data', 'state', 'stateDetails', 'cards', 'goals'] as const;

/** What a browser must be told that knows the first record and not yet the second. */
export function eventChange(before: EventOnWire, after: EventOnWire): EventChanged | undefined {
  const changes = Object.fromEntries(
    FIELDS.filter((field) => after[field] !== undefined && differ(before[field], after[field])).map((field) => [
      field,
      after[field],
    ]),
  ) as EventChanged['changes'];
  const [closed, stillClosed] = [before, after].map(isClosed);
  if (closed !== stillClosed) changes.betStop = !!stillClosed;
  return Object.keys(changes).length ? { eventId: after.id, changes } : undefined;
}

/** Markets come and go, close and open, and change their odds. A message always holds all selections of its market. */
export function oddsChanges(before: EventOnWire, after: EventOnWire): OddsChanged[] {
  const known = new Map((before.eventBetTypes ?? []).map((market) => [market.id, market]));
  const messages: OddsChanged[] = [];
  for (const market of after.eventBetTypes ?? []) {
    const old = known.get(market.id);
    known.delete(market.id);
    const message = marketMessage(after.id, market);
    if (old && !differ(marketMessage(after.id, old), message)) continue;
    const isGone = ({ id }: EventBetTypeItem): boolean => !market.eventBetTypeItems.some((item) => item.id === id);
    const gone = (old?.eventBetTypeItems ?? []).filter(isGone).map(({ id }) => itemMessage(id, 1, false));
    messages.push({ ...message, items: [...message.items!, ...gone] });
  }
  for (const { id } of known.values()) messages.push({ eventId: after.id, eventBetTypeId: id, active: false });
  return messages;
}

function marketMessage(eventId: number, { id, active, bettingAllowed, eventBetTypeItems }: EventBetType): OddsChanged {
  const items = eventBetTypeItems.map((item) => itemMessage(item.id, item.odds, item.bettingAllowed));
  return { eventId, eventBetTypeId: id, active, bettingAllowed, items };
}

function itemMessage(id: number, odds: number, bettingAllowed: boolean): OddsChangedItem {
  return { eventBetTypeItemId: id, odds, bettingAllowed };
}

function isClosed({ eventBetTypes }: EventOnWire): boolean {
  return !!eventBetTypes?.length && eventBetTypes.every(({ bettingAllowed }) => !bettingAllowed);
}

function differ(one: unknown, other: unknown): boolean {
  return JSON.stringify(one) !== JSON.stringify(other);
}
