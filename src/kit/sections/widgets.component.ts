import { Component } from '@angular/core';
import { SharedComponentsModule } from '../../shared/shared-components.module';
import { ClockComponent } from '../../shared/widgets/clock/clock.component';
import { ErrorComponent } from '../../shared/widgets/error/error.component';

@Component({
  selector: 'kq-kit-widgets',
  imports: [ClockComponent, ErrorComponent, SharedComponentsModule],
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
    <kq-horse-racing-selection
      [baseList]="['3', '7', '12']"
      [associatedList]="['1', '5']"
      [addSelectionButton]="true"
    />
    <kq-error error="noEvent" />
    <kq-loader />
    <kq-scroller-icon />
  `,
})
export class KitWidgetsComponent {
  protected readonly amounts = [1234.5, -2, 1_000_000_000, 2_500_000_000];
  protected readonly categories = ['Premier Division', 'England', 'Soccer'];
}
