import { Component, input } from '@angular/core';
import { KqDatePipe, KqTimePipe } from '../../core/translations/transforms/date.pipes';
import type { Event } from '../../core/wire/catalogue';

/** The numbers that came in a draw. */
@Component({
  selector: 'kq-result',
  imports: [KqDatePipe, KqTimePipe],
  template: `
    <div>
      <h2>{{ event().name }}</h2>
      <p>
        @if (!event().hasPrizesOrOptions) {
          <span class="badge">
            {{ event().drawGameRule?.drawnBaseNumberCount }} / {{ event().drawGameRule?.maxBaseNumber }}
          </span>
        }
        {{ event().expectedStart | kqDate }} {{ event().expectedStart | kqTime }}
      </p>
    </div>
    <ol class="balls">
      @for (number of event().baseSelectionAsStringArray ?? event().baseSelection; track $index) {
        <li class="ball">{{ number }}</li>
      }
      @for (number of event().extraSelection; track $index) {
        <li class="ball extra">{{ number }}</li>
      }
    </ol>
  `,
  styleUrls: ['../balls.css', './draw-game-result.component.css'],
})
export class DrawGameResultComponent {
  readonly event = input.required<Event>();
}
