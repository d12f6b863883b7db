import { Component, inject } from '@angular/core';
import { LiveCustomerService } from '../../auth/session/live-customer.service';
import { BetSlipComponent } from '../panel/bet-slip.component';
import { BetValidatedComponent } from '../panel/bet-validated.component';
import { BetCodeSharing } from './bet-code-sharing.service';
import { SlipLooksComponent } from './slip-looks.component';

/** The panel with everything that it asks of its host. Loaded after the first paint. */
@Component({
  selector: 'kq-hosted-slip',
  imports: [BetSlipComponent, BetValidatedComponent, SlipLooksComponent],
  template: `
    <kq-slip-looks />
    <ng-template
      #confirmation
      let-context="context"
      let-isGettingBetCode="isGettingBetCode"
      let-close="close"
      let-getBetCode="getBetCode"
    >
      <kq-bet-validated
        [context]="context"
        [isGettingBetCode]="isGettingBetCode"
        (close)="close($event)"
        (getBetCode)="getBetCode()"
      />
    </ng-template>
    <kq-bet-slip
      [betValidatedTemplate]="confirmation"
      [freeBalance]="customer()?.freeBalance"
      (betCodeGenerated)="sharing.share($event)"
    />
  `,
  styles: `
    @layer components {
      :host {
        display: contents;
      }
    }
  `,
})
export class HostedSlipComponent {
  protected readonly sharing = inject(BetCodeSharing);
  protected readonly customer = inject(LiveCustomerService).customer;
}
