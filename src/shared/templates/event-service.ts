import { InjectionToken } from '@angular/core';
import type { Observable } from 'rxjs';
import type { Event, HorseRaceEvent } from '../../core/wire/catalogue';

/** What banners ask of the events API. */
export interface EventService {
  getEventWithDefaultEventBetType(eventId: number): Observable<Event | null | undefined>;
  /** The next race of the Quinte+ pool. */
  getNextQuinte(
    withEventBetTypes?: boolean,
    date?: Date | null,
    withAlrEbt?: boolean,
  ): Observable<HorseRaceEvent | null | undefined>;
}

/** The root module binds it to the events API. Without it there is no race to advertise. */
export const EventServiceToken = new InjectionToken<EventService>('EventService');
