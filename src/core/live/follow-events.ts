import { computed, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { audit, EMPTY, filter, merge, type Observable } from 'rxjs';
import { Timers } from '../browser/timers';
import type { Loaded } from '../loading/load-data';
import { EventStateType } from '../wire/enumerations';
import type { OddsChanged } from '../wire/push';
import {
  eventsIn,
  isOneEvent,
  type LiveEvent,
  type LiveRecords,
  withEventChange,
  withOddsChange,
} from './live-records';
import { PushService, type PushSubscriptionRequest } from './push.service';

/** Events in these states stay where they are listed. */
const WAITING: readonly EventStateType[] = [
  EventStateType.AboutToStart,
  EventStateType.Undisputed,
  EventStateType.Delayed,
];
/** Nine matches that start together are one reason to load a list anew, and so are two hubs that are back. */
const GATHER = 1000;

/**
 * Keeps loaded events up to date: prices, scores and states follow the hubs. The list is loaded anew, in place, when
 * an event in it starts or ends, and whenever the hubs have connected, because they repeat nothing that was missed.
 *
 * A routed page names the result `getSubscription`: the page frame hands on what it follows. Any other view gives a
 * key of its own, and follows by itself for as long as it lives.
 */
export function followEvents<T extends LiveRecords>(data: Loaded<T>): () => Observable<PushSubscriptionRequest>;
export function followEvents<T extends LiveRecords>(data: Loaded<T>, key: string): void;
export function followEvents<T extends LiveRecords>(
  data: Loaded<T>,
  key?: string,
): () => Observable<PushSubscriptionRequest> {
  return follow(data, key, () => false);
}

/**
 * Keeps one event with all its markets up to date. When markets that it does not hold are opened, its details are
 * asked for once, whatever their number.
 */
export function followWholeEvent<T extends LiveEvent | null>(
  data: Loaded<T>,
): () => Observable<PushSubscriptionRequest> {
  /** Their prices move on before a slow answer is there: that is no reason to ask from the start again. */
  const askedFor = new Set<number>();
  return follow(data, undefined, ({ eventId, eventBetTypeId, active }) => {
    const event = data.value();
    if (!active) askedFor.delete(eventBetTypeId);
    if (!active || event?.id !== eventId || askedFor.has(eventBetTypeId)) return false;
    const isNew = !event.eventBetTypes?.some(({ id }) => id === eventBetTypeId);
    if (isNew) askedFor.add(eventBetTypeId);
    return isNew;
  });
}

function follow<T extends LiveRecords>(
  data: Loaded<T>,
  key: string | undefined,
  isNewMarket: (message: OddsChanged) => boolean,
): () => Observable<PushSubscriptionRequest> {
  const push = inject(PushService, { optional: true });
  const timers = inject(Timers);
  if (!push) return () => EMPTY;

  push.eventBetTypeChanged$
    .pipe(takeUntilDestroyed())
    .subscribe((message) => data.change((records) => withOddsChange(records, message)));
  push.eventChanged$
    .pipe(takeUntilDestroyed())
    .subscribe((message) => data.change((records) => withEventChange(records, message)));

  const moved$ = push.eventChanged$.pipe(
    filter(({ eventId, changes: { state } }) => {
      const records = data.value();
      const isReason = isOneEvent(records) ? state === EventStateType.Started : !!state && !WAITING.includes(state);
      return isReason && eventsIn(records).some(({ id }) => id === eventId);
    }),
  );
  merge(push.connected$, moved$, push.eventBetTypeChanged$.pipe(filter(isNewMarket)))
    .pipe(
      audit(() => timers.after(GATHER)),
      takeUntilDestroyed(),
    )
    .subscribe(() => data.reload());

  const followed$ = toObservable(computed(() => whatToFollow(data.value()), { equal: isSame }));
  if (key !== undefined) {
    followed$.pipe(takeUntilDestroyed()).subscribe((request) => push.follow(request, key));
    inject(DestroyRef).onDestroy(() => push.follow(whatToFollow(undefined), key));
  }
  return () => followed$;
}

/** Lists show the markets that they were given; the page of one event shows all, and new ones too. */
function whatToFollow(records: LiveRecords | undefined): PushSubscriptionRequest {
  const events = eventsIn(records);
  const eventSubscriptions = events.map(({ id }) => id);
  if (isOneEvent(records)) {
    return { eventSubscriptions, betTypeSubscriptions: [], betTypeByEventSubscriptions: eventSubscriptions };
  }
  const markets = events.flatMap(({ eventBetTypes }) => eventBetTypes ?? []);
  return { eventSubscriptions, betTypeSubscriptions: markets.map(({ id }) => id) };
}

/** Asked after every price: the lists are compared as they are, not as texts. */
function isSame(one: PushSubscriptionRequest, other: PushSubscriptionRequest): boolean {
  const isEqual = (ids: readonly number[] = [], others: readonly number[] = []): boolean =>
    ids.length === others.length && ids.every((id, place) => id === others[place]);
  return (
    isEqual(one.eventSubscriptions, other.eventSubscriptions) &&
    isEqual(one.betTypeSubscriptions, other.betTypeSubscriptions) &&
    isEqual(one.betTypeByEventSubscriptions, other.betTypeByEventSubscriptions)
  );
}
