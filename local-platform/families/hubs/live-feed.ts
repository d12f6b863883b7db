import type { EventOnWire } from '../../../src/core/wire/catalogue.ts';
import type { EventBook } from '../../world/event-book.ts';
import { matchOfMarket } from '../../world/odds/definitions.ts';
import { eventChange, oddsChanges } from './changes.ts';
import type { LiveHubs } from './live-hubs.ts';

const EVERY = 1000;

/** Follows the matches that some browser has registered for, and tells the hubs what changes in them. */
export class LiveFeed {
  private readonly hubs: LiveHubs;
  private readonly events: EventBook;
  private readonly told = new Map<number, { version: string; record: EventOnWire }>();
  private readonly timer = setInterval(() => this.tell(), EVERY).unref();

  constructor(hubs: LiveHubs, events: EventBook) {
    this.hubs = hubs;
    this.events = events;
    // Only what happens from here on is told: no platform knows what a browser has missed.
    hubs.onRegister = () => this.tell();
  }

  reset(): void {
    this.told.clear();
  }

  close(): void {
    clearInterval(this.timer);
  }

  private tell(): void {
    const watched = this.watched();
    for (const id of this.told.keys()) if (!watched.has(id)) this.told.delete(id);
    for (const id of watched) {
      const match = this.events.world.find(id);
      if (!match) continue;
      const version = this.events.versionOf(match);
      const last = this.told.get(id);
      if (last?.version === version) continue;
      const record = this.events.record(match, 'en', 'all');
      this.told.set(id, { version, record });
      if (last) for (const hub of ['event', 'odds'] as const) this.send(hub, last.record, record);
    }
  }

  private send(hub: 'event' | 'odds', before: EventOnWire, after: EventOnWire): void {
    if (hub === 'odds') for (const message of oddsChanges(before, after)) this.hubs.oddsChanged(message);
    else {
      const change = eventChange(before, after);
      if (change) this.hubs.eventChanged(change);
    }
  }

  private watched(): Set<number> {
    return new Set([
      ...this.hubs.registeredFor('event', 'Register'),
      ...this.hubs.registeredFor('odds', 'RegisterByEvents'),
      ...[...this.hubs.registeredFor('odds', 'Register')].map(matchOfMarket),
    ]);
  }
}
