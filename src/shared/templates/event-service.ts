import { inject, InjectionToken } from '@angular/core';
import { EventsService } from '../../core/catalogue/events.service';

/** What banners ask of the events API. */
export type EventService = Pick<EventsService, 'getEventWithDefaultEventBetType' | 'getNextQuinte'>;

export const EventServiceToken = new InjectionToken<EventService>('EventService', {
  providedIn: 'root',
  factory: () => inject(EventsService),
});
