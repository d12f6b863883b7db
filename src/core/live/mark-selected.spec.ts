import type { EventBetType } from '../wire/catalogue';
import { markSelectedInEvent, markSelectedInEvents, markSelectedItems } from './mark-selected';

const market = (betTypeId: number, ...marked: boolean[]) =>
  ({ betTypeId, eventBetTypeItems: marked.map((selected, index) => ({ id: index + 1, selected })) }) as EventBetType;
const marks = ({ eventBetTypeItems }: EventBetType) => eventBetTypeItems.map(({ selected }) => !!selected);

describe('selection marks', () => {
  it('moves the marks of a list, and renews only the events and markets that they touch', () => {
    const events = [
      { id: 1, eventBetTypes: [market(10, false, false), market(20, false, false)] },
      { id: 2, eventBetTypes: [market(10, true)] },
      { id: 3, eventBetTypes: [market(10, false)] },
      { id: 4, eventBetTypes: null },
    ];
    const before = events.map((event) => ({ event, markets: [...(event.eventBetTypes ?? [])] }));
    markSelectedInEvents(events, [{ eventId: 1, betTypeId: 20, eventBetTypeItemId: 2 }]);
    expect(events.map(({ eventBetTypes }) => eventBetTypes?.map(marks))).toEqual([
      [
        [false, false],
        [false, true],
      ],
      [[false]],
      [[false]],
      undefined,
    ]);
    expect(events.map((event, index) => event === before[index]!.event)).toEqual([false, false, true, true]);
    expect(events[0]!.eventBetTypes!.map((one, index) => one === before[0]!.markets[index])).toEqual([true, false]);
  });

  it('marks the one market of each event', () => {
    const events = [
      { id: 1, eventBetType: market(10, false, true) },
      { id: 2, eventBetType: market(10, false) },
    ];
    const [first, second] = events;
    markSelectedItems(events, [{ eventId: 1, eventBetTypeItemId: 1 }]);
    expect(events.map(({ eventBetType }) => marks(eventBetType))).toEqual([[true, false], [false]]);
    expect([events[0] === first, events[1] === second]).toEqual([false, true]);
  });

  it('marks a single event, whose touched items are new', () => {
    const event = { id: 1, eventBetTypes: [market(10, false, true, false)] };
    const [list, items] = [event.eventBetTypes, [...event.eventBetTypes[0]!.eventBetTypeItems]];
    markSelectedInEvent(event, [{ eventId: 1, betTypeId: 10, eventBetTypeItemId: 1 }]);
    const after = event.eventBetTypes[0]!.eventBetTypeItems;
    expect(marks(event.eventBetTypes[0]!)).toEqual([true, false, false]);
    expect(after.map((one, index) => one === items[index])).toEqual([false, false, true]);
    expect(event.eventBetTypes).not.toBe(list);
  });
});
