import { InjectionToken } from '@angular/core';
import type { Observable } from 'rxjs';

/** What the core may know of the customer's session, which lies in a layer above it. */
export interface AuthService {
  readonly status$: Observable<'connected' | 'disconnected'>;
}

export const AuthService = new InjectionToken<AuthService>('AuthService');
