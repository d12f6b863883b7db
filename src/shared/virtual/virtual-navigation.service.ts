import { InjectionToken } from '@angular/core';
import { currentAddress } from '../../core/routing/current-address';
import type { Event, EventBetType } from '../../core/wire/catalogue';
import { NumbersGameEntryPoint } from '../../core/wire/configuration-enumerations';
import { EventType } from '../../core/wire/enumerations';
import { gameAddress } from './virtual-games';

type LinkedEvent = Pick<Event, 'id' | 'entryPointId' | 'eventType'>;

/** The ways between the pages of a virtual event: its game, the event, and each of its markets. */
export interface VirtualNavigation {
  /** Where the selections of a market are chosen, or its runners. */
  toItemsOrRunners(
    event: LinkedEvent,
    market: Pick<EventBetType, 'id'> & Partial<Pick<EventBetType, 'eventBetTypeItems'>>,
  ): string;
  /** One step up. An event that has begun is left for the next game. */
  backFrom(event: LinkedEvent, hasBegun: boolean): string;
}

export const VirtualNavigationService = new InjectionToken<VirtualNavigation>('VirtualNavigationService', {
  providedIn: 'root',
  factory: () => {
    const address = currentAddress();
    return {
      toItemsOrRunners: ({ id: eventId, entryPointId, eventType }, { id, eventBetTypeItems }) => {
        // Numbers are picked from a board, also where the platform lists no selections.
        const hasItems = !!eventBetTypeItems?.length || eventType === EventType.NumbersGame;
        const page = hasItems && entryPointId === NumbersGameEntryPoint.SpinAndWin ? 'numbers-game' : 'race';
        return `/virtual/category/${entryPointId}/${page}/${eventId}/${id}/${hasItems ? 'items' : 'runners'}`;
      },
      backFrom: (event, hasBegun) => {
        if (hasBegun) return '/virtual';
        const isMarket = /\/(items|runners)$/.test(address().split(/[?#]/)[0]!);
        if (!isMarket) return gameAddress(event.entryPointId);
        const page = event.eventType === EventType.NumbersGame ? 'numbers-game' : 'race';
        return `/virtual/category/${event.entryPointId}/${page}/${event.id}`;
      },
    };
  },
});
