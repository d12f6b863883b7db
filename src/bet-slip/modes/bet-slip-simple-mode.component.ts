import { Component, input, output } from '@angular/core';
import { EventType, type BetCategoryType } from '../../core/wire/enumerations';
import { MatchBetLineComponent } from '../lines/match-bet-line.component';
import type { StakeValue } from '../model/amounts';
import type { BetLine } from '../model/bet-line';
import { boundsOf } from '../pricing/stakes';
import { isUnavailable } from '../validity/availability';
import { PredefinedStakesComponent } from './predefined-stakes.component';
import type { StakeChange } from './stake-change';

const NOTHING: StakeValue = { amount: 0 };

/** Each line with a stake of its own. The lines of rare products are loaded with the first of them. */
@Component({
  selector: 'kq-bet-slip-simple-mode',
  imports: [MatchBetLineComponent, PredefinedStakesComponent],
  templateUrl: './bet-slip-simple-mode.component.html',
})
export class BetSlipSimpleModeComponent {
  readonly betLines = input.required<readonly BetLine[]>();
  readonly amounts = input.required<readonly StakeValue[]>();
  readonly betCategory = input<BetCategoryType>();
  readonly predefinedStakes = input<readonly number[] | null>(null);
  readonly acceptOddChange = input(false);
  readonly betSlipChange = output<StakeChange>();
  readonly betLineRemove = output<BetLine>();

  protected readonly types = EventType;
  protected readonly isUnavailable = isUnavailable;
  protected readonly boundsOf = boundsOf;

  protected amountOf(place: number): StakeValue {
    return this.amounts()[place] ?? NOTHING;
  }
}
