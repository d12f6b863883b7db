import { Injectable } from '@angular/core';
import { Subject } from 'rxjs';

export const OddsPreviewerState = {
  Closed: 0,
  SelectionOpened: 1,
  SelectionStakesOpened: 2,
} as const;
export type OddsPreviewerState = (typeof OddsPreviewerState)[keyof typeof OddsPreviewerState];

/** Lets the views of the virtual section open and close the odds previewer together. */
@Injectable({ providedIn: 'root' })
export class OddsPreviewerService {
  private readonly visibility = new Subject<OddsPreviewerState>();
  readonly oddsPreviewerVisibilityChanged$ = this.visibility.asObservable();

  raiseOddsPreviewerVisibilityChanged(state: OddsPreviewerState): void {
    this.visibility.next(state);
  }
}
