import { inject, Injectable } from '@angular/core';
import { BetSlipService } from '../../bet-slip/bet-slip.service';
import { createEventBetLine } from '../../bet-slip/model/event-line';
import { BroadcastingService } from '../../core/broadcasts/broadcasting.service';
import type { Event, EventBetType, EventBetTypeItem } from '../../core/wire/catalogue';
import { BetCategoryType } from '../../core/wire/enumerations';
import { isOpen } from './selection-rule';

/** What a tap on a price does. */
@Injectable({ providedIn: 'root' })
export class PicksService {
  private readonly slip = inject(BetSlipService);
  private readonly broadcasts = inject(BroadcastingService);

  /**
   * Puts the selection on the bet slip, with a stake where the page has asked for one, or takes it off. A selection that
   * is closed stays where it is.
   */
  toggle(
    event: Event,
    eventBetType: EventBetType,
    item: EventBetTypeItem,
    category: BetCategoryType = BetCategoryType.SportsFixedOdds,
    stake?: number,
  ): void {
    if (!isOpen(eventBetType, item)) return;
    const line = createEventBetLine(event, eventBetType, item, category);
    if (this.slip.toggleBetLine(line, stake)) this.broadcasts.broadcast('BetSelected', { event, eventBetType });
  }
}
