import { Component } from '@angular/core';
import { RouterLink } from '@angular/router';
import { I18nPipe } from '../../../core/translations/transforms/i18n.pipe';
import { KqEventLinkPipe } from '../../../core/translations/transforms/link.pipes';
import { EventCategoriesComponent } from '../../../shared/widgets/event-categories/event-categories.component';
import { IncomingEventComponent } from '../../catalogue/event-header/incoming-event.component';
import { EventWithEventBetTypeComponent } from '../../catalogue/event-row/event-with-event-bet-type.component';
import { EventBetTypeItemComponent } from '../../catalogue/odds-button/event-bet-type-item.component';

/** A match that will be played live, with all selections of one market. */
@Component({
  selector: 'kq-incoming-live-event-with-event-bet-type',
  imports: [
    EventBetTypeItemComponent,
    EventCategoriesComponent,
    I18nPipe,
    IncomingEventComponent,
    KqEventLinkPipe,
    RouterLink,
  ],
  templateUrl: './incoming-live-event-with-event-bet-type.component.html',
  styleUrl: '../../catalogue/event-row/event-with-event-bet-type.component.css',
  styles: `
    @layer components {
      :host {
        contain-intrinsic-block-size: auto 137px;
      }
      kq-event-categories {
        color: var(--text-muted);
        font-size: var(--text-xs);
      }
      .head {
        display: grid;
        gap: 0.25rem;
        min-inline-size: 0;
      }
      @media (min-width: 1536px) {
        :host {
          contain-intrinsic-block-size: auto 85px;
        }
      }
    }
  `,
})
export class IncomingLiveEventWithEventBetTypeComponent extends EventWithEventBetTypeComponent {}
