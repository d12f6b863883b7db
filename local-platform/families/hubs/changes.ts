import type {
  EventBetType,
  EventBetTypeItem,
  EventOnWire,
  HorseRaceEvent,
  HorseRaceRunner,
  VirtualEvent,
} from '../../../src/core/wire/catalogue.ts';
import type { EventChanged, OddsChanged, OddsChangedItem } from '../../../src/core/wire/push.ts';

type Race = HorseRaceEvent<string>;
/** Races are told in fields of their own, and have no odds to bet at. */
export type FollowedEvent = EventOnWire | VirtualEvent<string> | Race;

const FIELDS = ['homeTeamScore', 'awayTeamScore', 'scores', 'data', 'state', 'stateDetails', 'cards', 'goals'] as const;

/** What a browser must be told that knows the first record and not yet the second. */
export function eventChanges(before: FollowedEvent, after: FollowedEvent): EventChanged[] {
  if (isRace(before) && isRace(after)) return raceChanges(before, after);
  if (isRace(before) || isRace(after)) return [];
  const changes = Object.fromEntries(
    FIELDS.filter((field) => after[field] !== undefined && differ(before[field], after[field])).map((field) => [
      field,
      after[field],
    ]),
  ) as EventChanged['changes'];
  const [closed, stillClosed] = [before, after].map(isClosed);
  if (closed !== stillClosed) changes.betStop = !!stillClosed;
  return Object.keys(changes).length ? [{ eventId: after.id, changes }] : [];
}

/** Markets come and go, close and open, and change their odds. A message always holds all selections of its market. */
export function oddsChanges(before: FollowedEvent, after: FollowedEvent): OddsChanged[] {
  if (isRace(before) || isRace(after)) return [];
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

function isRace(event: FollowedEvent): event is Race {
  return 'horseRaceState' in event;
}

/** A message about a race tells one kind of news. */
function raceChanges(before: Race, after: Race): EventChanged[] {
  const { horseRaceState, eventBetTypes, runners } = after;
  const formulations = eventBetTypes
    .filter(({ id, betState }) => before.eventBetTypes.find((one) => one.id === id)?.betState !== betState)
    .map(({ betTypeId, betState }) => ({ betTypeId, state: betState }));
  const moved = runners.flatMap((runner) => {
    const old = before.runners.find(({ id }) => id === runner.id);
    const fields = RUNNER_FIELDS.filter((field) => old?.[field] !== runner[field]);
    return fields.length
      ? [{ number: runner.number, ...Object.fromEntries(fields.map((field) => [field, runner[field]])) }]
      : [];
  });
  const changes: EventChanged['changes'][] = [
    ...(moved.length ? [{ runners: moved }] : []),
    ...(formulations.length ? [{ formulations }] : []),
    ...(before.horseRaceState === horseRaceState ? [] : [{ horseRaceState }]),
  ];
  return changes.map((one) => ({ eventId: after.id, changes: one }));
}

const RUNNER_FIELDS = ['nonRunner', 'arrivalPosition', 'winnerProbableOdds'] satisfies (keyof HorseRaceRunner)[];

function marketMessage(eventId: number, { id, active, bettingAllowed, eventBetTypeItems }: EventBetType): OddsChanged {
  const items = eventBetTypeItems.map((item) => itemMessage(item.id, item.odds, item.bettingAllowed));
  return { eventId, eventBetTypeId: id, active, bettingAllowed, items };
}

function itemMessage(id: number, odds: number, bettingAllowed: boolean): OddsChangedItem {
  return { eventBetTypeItemId: id, odds, bettingAllowed };
}

function isClosed({ eventBetTypes }: Pick<EventOnWire, 'eventBetTypes'>): boolean {
  return !!eventBetTypes?.length && eventBetTypes.every(({ bettingAllowed }) => !bettingAllowed);
}

function differ(one: unknown, other: unknown): boolean {
  return JSON.stringify(one) !== JSON.stringify(other);
}
