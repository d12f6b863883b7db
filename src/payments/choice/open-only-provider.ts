import { effect, inject } from '@angular/core';
import { ActivatedRoute, Router } from '@angular/router';
import type { PaymentProvider } from '../../core/wire/payments';
import { pathOf } from './provider-choice';

/** Leads on to the page of the only provider. It takes the list's place, so that "back" does not lead here again. */
export function openOnlyProvider(only: () => PaymentProvider | undefined): void {
  const router = inject(Router);
  const route = inject(ActivatedRoute);
  effect(() => {
    const provider = only();
    if (provider) void router.navigate([pathOf(provider)], { relativeTo: route, replaceUrl: true });
  });
}
