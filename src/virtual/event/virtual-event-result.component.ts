import { Component, inject } from '@angular/core';
import { I18nPipe } from '../../core/translations/transforms/i18n.pipe';
import { EventType } from '../../core/wire/enumerations';
import { OpenEvent } from './open-event';

/** How the race of a page ended: the first runners in their order. Nothing before that. */
@Component({
  selector: 'kq-virtual-event-result',
  imports: [I18nPipe],
  template: `
    @if (page.event()?.eventType === race && page.result().length) {
      <section class="card" role="status">
        <h2>{{ 'VIRTUAL.RESULTS' | i18n }} :</h2>
        <ol>
          @for (runner of page.result(); track $index) {
            <li>
              <b>{{ runner }}</b> <i class="silk" [style.--runner]="runner" aria-hidden="true"></i>
            </li>
          }
        </ol>
      </section>
    }
  `,
  styleUrls: ['../../shared/widgets/silk.css', './virtual-event-result.component.css'],
})
export class VirtualEventResultComponent {
  protected readonly page = inject(OpenEvent);
  protected readonly race = EventType.Race;
}
