import { InjectionToken } from '@angular/core';
import type { Observable } from 'rxjs';

/** What the core may know of the customer's session, which lies in a layer above it. */
export interface AuthService {
  readonly status$: Observable<'connected' | 'disconnected'>;
  /** Null when nobody is logged in, or when the record cannot be read. Nothing until the first is known. */
  readonly me$: Observable<{ readonly id: number } | null>;
}

export const AuthService = new InjectionToken<AuthService>('AuthService');
