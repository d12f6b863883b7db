import { computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import type { Loaded } from '../../core/loading/load-data';
import { CustomerAuthService } from './customer-auth.service';

/**
 * For data that are asked for once the customer is known: they are still loading while somebody is logged in whose
 * record could not be read yet. The session asks for it again by itself. Call it where a class's fields begin.
 */
export function awaitCustomer<Data extends Loaded<unknown>>(data: Data): Data {
  const session = inject(CustomerAuthService);
  const status = toSignal(session.status$);
  const customer = toSignal(session.me$);
  return { ...data, isLoading: computed(() => data.isLoading() || (status() === 'connected' && !customer())) };
}
