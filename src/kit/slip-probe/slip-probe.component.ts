import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { EventsService } from '../../core/catalogue/events.service';
import { CustomerAuthService } from '../../auth/session/customer-auth.service';
import { BetSlipService } from '../../bet-slip/bet-slip.service';
import { createEventBetLine } from '../../bet-slip/model/event-line';

@Component({
  selector: 'kq-slip-probe',
  template: `<pre>{{ lines()?.lines?.length }} {{ sent()?.state }}</pre>`,
})
export class SlipProbeComponent {
  readonly slip = inject(BetSlipService);
  readonly lines = toSignal(this.slip.$lines);
  readonly sent = toSignal(this.slip.$sentBet);
  constructor() {
    Object.assign(globalThis, {
      slip: this.slip,
      events: inject(EventsService),
      session: inject(CustomerAuthService),
      createEventBetLine,
    });
  }
}
