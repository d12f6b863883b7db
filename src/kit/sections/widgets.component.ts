import { Component } from '@angular/core';
import { BusyButtonComponent } from '../../shared/controls/busy-button/busy-button.component';
import { BetTypeInfosIconComponent } from '../../shared/widgets/bet-type-infos/bet-type-infos-icon.component';
import { ClockComponent } from '../../shared/widgets/clock/clock.component';
import { CurrencyComponent } from '../../shared/widgets/currency/currency.component';
import { EntrypointIconComponent } from '../../shared/widgets/entrypoint-icon/entrypoint-icon.component';
import { ErrorComponent } from '../../shared/widgets/error/error.component';
import { EventCategoriesComponent } from '../../shared/widgets/event-categories/event-categories.component';
import { FreeBetIconComponent } from '../../shared/widgets/free-bet-icon/free-bet-icon.component';
import { HorseRacingSelectionComponent } from '../../shared/widgets/horse-racing-selection/horse-racing-selection.component';
import { LoaderComponent } from '../../shared/widgets/loader/loader.component';
import { ProgressComponent } from '../../shared/widgets/progress/progress.component';
import { ScrollerIconComponent } from '../../shared/widgets/scroller-icon/scroller-icon.component';
import { SpinnerComponent } from '../../shared/widgets/spinner/spinner.component';

@Component({
  selector: 'kq-kit-widgets',
  imports: [
    BetTypeInfosIconComponent,
    BusyButtonComponent,
    ClockComponent,
    CurrencyComponent,
    EntrypointIconComponent,
    ErrorComponent,
    EventCategoriesComponent,
    FreeBetIconComponent,
    HorseRacingSelectionComponent,
    LoaderComponent,
    ProgressComponent,
    ScrollerIconComponent,
    SpinnerComponent,
  ],
  template: `
    <h2>Small displays</h2>
    <div class="kit-row">
      @for (amount of amounts; track amount) {
        <kq-currency [value]="amount" />
      }
    </div>
    <div class="kit-row">
      <kq-clock />
      <kq-free-bet-icon />
      <kq-spinner />
      <button type="button" class="btn primary" [kqBusy]="true">Place bet</button>
    </div>
    <div class="kit-row">
      @for (sport of [101, 102, 103, 109]; track sport) {
        <kq-entrypoint-icon [entryPointId]="sport" />
      }
      <kq-bet-type-infos-icon [betTypeId]="10001" />
    </div>
    <kq-event-categories [categories]="categories" />
    <kq-event-categories showOnlyLast [categories]="categories" />
    <kq-progress [value]="0.5" />
    <kq-progress [value]="0.51" />
    <kq-horse-racing-selection [baseList]="[3, 7, 12]" [associatedList]="[1, 5]" [addSelectionButton]="true" />
    <kq-error error="noEvent" />
    <kq-loader />
    <kq-scroller-icon />
  `,
})
export class KitWidgetsComponent {
  protected readonly amounts = [1234.5, -2, 1_000_000_000, 2_500_000_000];
  protected readonly categories = ['Premier Division', 'England', 'Soccer'];
}
