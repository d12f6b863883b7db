import { booleanAttribute, Component, input, ViewEncapsulation } from '@angular/core';
import { KqDatePipe, KqLongTimePipe } from '../../core/translations/transforms/date.pipes';
import { I18nPipe } from '../../core/translations/transforms/i18n.pipe';
import type { BetSystem } from '../../core/wire/placed-bet';
import { BetStateComponent } from '../state/bet-state.component';
import { BetSystemFooterComponent } from '../sums/bet-system-footer.component';

/** The slip that every placed bet is shown on: a heading (`h3`), its lines, its amounts, and its `.bet-actions`. */
@Component({
  selector: 'kq-placed-bet',
  imports: [BetStateComponent, BetSystemFooterComponent, I18nPipe, KqDatePipe, KqLongTimePipe],
  templateUrl: './placed-bet.component.html',
  styleUrls: ['./placed-bet.css', './bet-lines.css', './stub.css'],
  encapsulation: ViewEncapsulation.None,
})
export class PlacedBetComponent {
  readonly betSystem = input.required<BetSystem>();
  /** Leaves the lines alone, for views with a heading of their own. */
  readonly hideSection = input(false, { transform: booleanAttribute });
  readonly partner = input<string>();
  readonly totalOdds = input<string | null>(null);
}
