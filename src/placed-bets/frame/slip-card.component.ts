import { booleanAttribute, Component, input, ViewEncapsulation } from '@angular/core';

/** The slip that bets and rounds of games are shown on. It has the looks of all that stands on it. */
@Component({
  selector: 'kq-slip-card',
  template: `<article class="placed-bet" [class.card]="!bare()"><ng-content /></article>`,
  styleUrls: ['./placed-bet.css', './bet-lines.css', './stub.css'],
  encapsulation: ViewEncapsulation.None,
})
export class SlipCardComponent {
  /** Leaves the paper out, for views that have their own. */
  readonly bare = input(false, { transform: booleanAttribute });
}
