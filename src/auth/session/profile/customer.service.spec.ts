import type { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { TelemetryService } from '../../../core/telemetry/telemetry';
import { CookieStorageService } from '../../../core/storage/cookie-storage.service';
import { startCore } from '../../../core/testing/start-core';
import type { CustomerInfo, TokenResponse } from '../../../core/wire/customer';
import { CustomerAuthService } from '../customer-auth.service';
import { CustomerService } from './customer.service';

const tokens: TokenResponse = { access_token: 'a', refresh_token: 'r', expiresIn: 300, session_id: 's' };
const customer = { id: 7, login: 'demo', balance: 5, hasAcceptedGcu: false } as CustomerInfo;

let http: HttpTestingController;
let customers: CustomerService;
const asked = (path: string) => http.expectOne((request) => request.url === `/customer/${path}`);

function logIn(): void {
  TestBed.inject(CustomerAuthService).login('demo', 'Larkfield1', false);
  asked('authentication/token').flush(tokens);
  asked('authentication/me').flush(customer);
}

describe('CustomerService', () => {
  beforeEach(() => {
    sessionStorage.clear();
    http = startCore();
    customers = TestBed.inject(CustomerService);
  });
  afterEach(() => {
    TestBed.inject(CookieStorageService).removeItem('ASession');
    http.verify();
  });

  it('names the affiliate’s session with a registration exactly when there is one', () => {
    const headers = () => {
      customers.checkLoginAvailibity('demo', 'secret', null, 'demo@mail.example');
      customers.signup('demo', 'secret');
      return ['profile/check-infos', 'profile'].map((path) => asked(path).request.headers.get('ASession'));
    };
    expect(headers()).toEqual([null, null]);
    TestBed.inject(CookieStorageService).setItem('ASession', '0012');
    expect(headers()).toEqual(['0012', '0012']);
  });

  it('publishes the record with the accepted terms, even when the popin that asked is gone', () => {
    logIn();
    const accepted: boolean[] = [];
    TestBed.inject(CustomerAuthService).me$.subscribe((record) => accepted.push(!!record?.hasAcceptedGcu));
    customers.acceptGCU();
    const request = asked('profile/accept-gcu');
    expect([request.request.method, request.request.body]).toEqual(['PUT', null]);
    request.flush({});
    asked('authentication/me').flush({ ...customer, hasAcceptedGcu: true });
    expect(accepted).toEqual([false, true]);
  });

  it('unlocks the customer who is logged in, and nobody else', () => {
    const failed = vi.fn();
    TestBed.inject(CustomerAuthService).getMe();
    customers.unlockAccount('12345').subscribe({ error: failed });
    expect(failed).toHaveBeenCalled();
    logIn();
    customers.unlockAccount('12345');
    expect(asked('profile/unlock-account').request.body).toEqual({ login: 'demo', validationCode: '12345' });
  });

  it('reports a finished registration once the code was right', () => {
    const report = vi.spyOn(TestBed.inject(TelemetryService), 'trackEvent');
    logIn();
    report.mockClear();
    customers.validate('00000').subscribe({ error: () => undefined });
    asked('profile/validate').flush({ code: 0 }, { status: 400, statusText: 'Bad Request' });
    expect(report).not.toHaveBeenCalled();
    customers.validate('12345');
    asked('profile/validate').flush({});
    expect(report.mock.calls).toEqual([['sign_up_complete', { accountId: 7 }]]);
  });
});
