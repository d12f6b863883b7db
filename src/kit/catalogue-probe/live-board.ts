import { computed, DestroyRef, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { applyEventChange, applyOddsChangeToEventBetType } from '../../core/live/apply-changes';
import { PushService } from '../../core/live/push.service';
import type { EventOnWire } from '../../core/wire/catalogue';

/** Live events that follow the hubs. The records are the board's own: messages never change what another view holds. */
export class LiveBoard {
  private readonly push = inject(PushService, { optional: true });
  private readonly all = signal<readonly EventOnWire[]>([]);
  private readonly count = signal(0);

  readonly events = this.all.asReadonly();
  readonly changes = computed(() => this.count());

  constructor() {
    this.push?.eventChanged$.pipe(takeUntilDestroyed()).subscribe((change) => {
      this.replace(change.eventId, (event) => applyEventChange(event, null, change));
    });
    this.push?.eventBetTypeChanged$.pipe(takeUntilDestroyed()).subscribe((change) => {
      this.replace(change.eventId, (event) => ({
        ...event,
        eventBetTypes: event.eventBetTypes.map((market) => {
          if (market.id !== change.eventBetTypeId) return market;
          const copy = { ...market };
          applyOddsChangeToEventBetType(copy, change);
          return copy;
        }),
      }));
    });
    inject(DestroyRef).onDestroy(() => this.follow([]));
  }

  show(events: readonly EventOnWire[]): void {
    this.all.set(events);
    this.follow(events.map(({ id }) => id));
  }

  private follow(ids: readonly number[]): void {
    this.push?.subscribeToEvents(ids);
    this.push?.subscribeToOdds([], ids);
    this.push?.register();
  }

  private replace(id: number, change: (event: EventOnWire) => EventOnWire): void {
    this.count.update((count) => count + 1);
    this.all.update((events) => events.map((event) => (event.id === id ? change(event) : event)));
  }
}
