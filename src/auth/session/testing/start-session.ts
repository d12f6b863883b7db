import { HTTP_INTERCEPTORS } from '@angular/common/http';
import type { HttpTestingController, TestRequest } from '@angular/common/http/testing';
import type { EnvironmentProviders, Provider } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { WINDOW } from '../../../core/browser/window';
import { AuthService } from '../../../core/account/auth-service';
import { startCore } from '../../../core/testing/start-core';
import type { CustomerInfo, TokenResponse } from '../../../core/wire/customer';
import { CustomerAuthService } from '../customer-auth.service';
import { AuthInterceptor } from '../http/auth.interceptor';
import { AuthTokenInterceptor } from '../http/auth-token.interceptor';

export const tokensOf = (name: string, expiresIn = 300): TokenResponse => ({
  access_token: `${name}-access`,
  refresh_token: `${name}-refresh`,
  expiresIn,
  session_id: `${name}-session`,
});

export const customerOf = (changes: Partial<CustomerInfo> = {}): CustomerInfo =>
  ({ id: 7, login: 'demo', balance: 250, freeBalance: 0, state: 3, ...changes }) as CustomerInfo;

/** The application with its session and the interceptors that serve it. Nobody is logged in. */
export function startSession(...providers: (Provider | EnvironmentProviders)[]): {
  session: CustomerAuthService;
  http: HttpTestingController;
  published: (CustomerInfo | null)[];
  /** Logs in and answers the record. */
  logIn: (name?: string, expiresIn?: number) => void;
  /** The only request that waits at this address. */
  asked: (path: string) => TestRequest;
} {
  const interceptors = [AuthInterceptor, AuthTokenInterceptor].map((useExisting) => ({
    provide: HTTP_INTERCEPTORS,
    useExisting,
    multi: true,
  }));
  const ofCore = { provide: AuthService, useExisting: CustomerAuthService };
  const http = startCore({ providers: [...interceptors, ofCore, ...providers] });
  const window = TestBed.inject(WINDOW)!;
  window.localStorage.clear();
  window.sessionStorage.clear();
  const session = TestBed.inject(CustomerAuthService);
  const published: (CustomerInfo | null)[] = [];
  session.me$.subscribe((customer) => published.push(customer));
  const asked = (path: string) => http.expectOne(({ url }) => url.endsWith(path), path);
  return {
    session,
    http,
    published,
    asked,
    logIn: (name = 'first', expiresIn) => {
      session.login('demo', 'Larkfield1', false);
      asked('authentication/token').flush(tokensOf(name, expiresIn));
      asked('authentication/me').flush(customerOf());
    },
  };
}
