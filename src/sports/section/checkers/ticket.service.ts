import { inject, Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import { CustomerApi } from '../../../core/http/platform-api';
import type { TicketCheckResult } from '../../../core/wire/placed-bet';

/** What became of a ticket from a shop. Its number and PIN code are enough. */
@Injectable({ providedIn: 'root' })
export class TicketService {
  private readonly api = inject(CustomerApi);

  /** Null when no ticket has this number and code. Both are texts: zeros at their start count. */
  getTicketState(ticketNumber: string, pinCode: string): Observable<TicketCheckResult | null> {
    return this.api.post('reporting/ticket', { ticketNumber, pinCode });
  }
}
