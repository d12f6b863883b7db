import type { EventBetType, EventBetTypeItem } from '../wire/catalogue';

/** What is on the bet slip, as its lines name it. */
export interface SelectedItem {
  eventId: number;
  eventBetTypeItemId: number;
}

export interface SelectedBet extends SelectedItem {
  betTypeId: number;
}

interface EventWithMarkets {
  id: number;
  eventBetTypes?: EventBetType[] | null;
}

interface EventWithMarket {
  id: number;
  eventBetType?: EventBetType | null;
}

// The marks that were set before are cleared. These functions change the lists that they are given, and replace by
// copies what a view must draw again: an event or a market in which a mark was cleared or set.

/** For events that each carry one market. The items change in place. */
export function markSelectedItems(
  events: EventWithMarket[] | null | undefined,
  selections: readonly SelectedItem[],
): void {
  events?.forEach((event, index) => {
    const chosen = selections.filter(({ eventId }) => eventId === event.id);
    if (mark(event.eventBetType?.eventBetTypeItems, chosen)) events[index] = { ...event };
  });
}

/** For one event. Each item with a new mark is replaced by a copy. */
export function markSelectedInEvent(event: EventWithMarkets, selections: readonly SelectedBet[]): void {
  let touched = false;
  for (const { betTypeId, eventBetTypeItems: items } of event.eventBetTypes ?? []) {
    const chosen = chosenIn(event.id, betTypeId, selections);
    items?.forEach((item, index) => {
      const copy = { ...item };
      if (!mark([copy], chosen)) return;
      items[index] = copy;
      touched = true;
    });
  }
  if (touched) event.eventBetTypes = [...(event.eventBetTypes ?? [])];
}

/** For events with all their markets. The items change in place. */
export function markSelectedInEvents(
  events: EventWithMarkets[] | null | undefined,
  selections: readonly SelectedBet[],
): void {
  events?.forEach((event, index) => {
    let touched = false;
    event.eventBetTypes?.forEach((market, place, markets) => {
      if (!mark(market.eventBetTypeItems, chosenIn(event.id, market.betTypeId, selections))) return;
      touched = true;
      markets[place] = { ...market };
    });
    if (touched) events[index] = { ...event };
  });
}

function chosenIn(eventId: number, betTypeId: number, selections: readonly SelectedBet[]): SelectedBet[] {
  return selections.filter((one) => one.eventId === eventId && one.betTypeId === betTypeId);
}

/** Marks the items in place. Answers whether any was or is marked. */
function mark(items: EventBetTypeItem[] | null | undefined, chosen: readonly SelectedItem[]): boolean {
  let touched = false;
  for (const item of items ?? []) {
    const selected = chosen.some(({ eventBetTypeItemId }) => eventBetTypeItemId === item.id);
    if (!selected && !item.selected) continue;
    item.selected = selected;
    touched = true;
  }
  return touched;
}
