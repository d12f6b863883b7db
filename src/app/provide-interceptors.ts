import { HTTP_INTERCEPTORS } from '@angular/common/http';
import type { Provider } from '@angular/core';
import { AuthInterceptor } from '../auth/session/http/auth.interceptor';
import { AuthTokenInterceptor } from '../auth/session/http/auth-token.interceptor';
import { AcceptLanguageInterceptor } from '../core/http/accept-language.interceptor';
import { ConnectionErrorInterceptor } from '../core/http/connection-error/connection-error.interceptor';
import { OperatorHeaderInterceptor } from '../core/http/operator-header.interceptor';
import { PlatformClockInterceptor } from '../core/http/platform-clock.interceptor';
import { MaintenanceInterceptor, UpdatePasswordInterceptor } from '../core/http/status-navigation.interceptor';

/** A request passes them in this order, its answer in the reverse order. */
const interceptors = [
  AcceptLanguageInterceptor,
  // Before those that fetch a token: a request fails also when its token cannot be renewed.
  ConnectionErrorInterceptor,
  AuthInterceptor,
  MaintenanceInterceptor,
  UpdatePasswordInterceptor,
  AuthTokenInterceptor,
  OperatorHeaderInterceptor,
  PlatformClockInterceptor,
];

export function provideInterceptors(): Provider {
  return interceptors.map((useExisting) => ({ provide: HTTP_INTERCEPTORS, useExisting, multi: true }));
}
