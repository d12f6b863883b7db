import { booleanAttribute, Component, computed, inject, input } from '@angular/core';
import type { Event } from '../../../core/wire/catalogue';
import { EventWithEventBetTypeComponent } from '../../catalogue/event-row/event-with-event-bet-type.component';
import { PicksService } from '../../catalogue/picks.service';
import { withMarket } from './with-market';

/** Matches below each other, each with the prices of its first market. A tap on one puts it on the bet slip. */
@Component({
  selector: 'kq-event-rows',
  imports: [EventWithEventBetTypeComponent],
  template: `
    @for (event of rows(); track event.id) {
      <kq-event-with-event-bet-type
        [event]="event"
        [eventBetType]="event.eventBetTypes[0]!"
        [showEntrypoint]="showEntrypoint()"
        (betSelectionChanged)="picks.toggle(event, event.eventBetTypes[0]!, $event.item)"
      />
    }
  `,
  styles: `
    @layer components {
      :host {
        display: block;
      }
    }
  `,
})
export class EventRowsComponent {
  readonly events = input.required<readonly Event[] | undefined>();
  readonly showEntrypoint = input(false, { transform: booleanAttribute });
  protected readonly picks = inject(PicksService);
  protected readonly rows = computed(() => withMarket(this.events()));
}
