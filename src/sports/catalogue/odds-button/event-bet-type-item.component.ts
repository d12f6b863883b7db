import { Component } from '@angular/core';
import { OddsFormatPipe } from '../../../core/translations/transforms/number.pipes';
import { ProgressComponent } from '../../../shared/widgets/progress/progress.component';
import { EventBetTypeItemBase } from './event-bet-type-item-base';

@Component({
  selector: 'kq-event-bet-type-item',
  imports: [OddsFormatPipe, ProgressComponent],
  templateUrl: './event-bet-type-item.component.html',
  styleUrl: './odds-button.css',
})
export class EventBetTypeItemComponent extends EventBetTypeItemBase {}

/** The same as a tile, with the name above the odds. */
@Component({
  selector: 'kq-squared-event-bet-type-item',
  imports: [OddsFormatPipe, ProgressComponent],
  templateUrl: './event-bet-type-item.component.html',
  styleUrl: './odds-button.css',
  host: { class: 'tall squared' },
})
export class SquaredEventBetTypeItemComponent extends EventBetTypeItemBase {}
