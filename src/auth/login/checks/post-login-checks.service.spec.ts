import { Component, signal, type Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { BehaviorSubject } from 'rxjs';
import { MessageService } from '../../../core/popins/message.service';
import { StoredValues } from '../../../core/storage/stored-values.service';
import { startCore } from '../../../core/testing/start-core';
import type { CustomerInfo } from '../../../core/wire/customer';
import { OpenPopins } from '../../../shared/popins/popin-host/open-popins.service';
import { CustomerAuthService } from '../../session/customer-auth.service';
import { AcceptGcuComponent } from '../notices/accept-gcu.component';
import { LoyaltyStatusNotificationComponent } from '../notices/loyalty-status-notification.component';
import { WonBetSystemsNotificationComponent } from '../notices/won-bet-systems-notification.component';
import { PostLoginChecksService } from './post-login-checks.service';

@Component({ selector: 'kq-login', template: '' })
class LoginPanelComponent {}
@Component({ selector: 'kq-voucher', template: '' })
class VoucherComponent {}

describe('PostLoginChecksService', () => {
  const start = () => {
    const me$ = new BehaviorSubject<CustomerInfo | null>(null);
    const views = signal<Type<unknown>[]>([]);
    startCore({
      providers: [
        { provide: CustomerAuthService, useValue: { me$ } },
        { provide: OpenPopins, useValue: { views } },
      ],
    });
    const asked: Type<unknown>[] = [];
    let close: () => void = () => undefined;
    TestBed.inject(MessageService).component$.subscribe(({ component, onclosed }) => {
      asked.push(component);
      close = onclosed;
    });
    const checks = TestBed.inject(PostLoginChecksService);
    checks.start(LoginPanelComponent);
    checks.start(LoginPanelComponent); // a second panel asks nothing twice
    const publish = (changes: Partial<CustomerInfo>) =>
      me$.next({ balance: 9, hasAcceptedGcu: true, ...changes } as CustomerInfo);
    return { publish, views, asked: () => asked.splice(0), close: () => close() };
  };

  it('interrupts nobody who reads a popin, but for the login; a later record brings the notice', () => {
    const { publish, views, asked } = start();
    views.set([VoucherComponent]);
    publish({ hasAcceptedGcu: false });
    expect(asked()).toEqual([]);
    views.set([LoginPanelComponent]);
    publish({ hasAcceptedGcu: false });
    expect(asked()).toEqual([AcceptGcuComponent]);
  });

  it('tells of a break once for each login and each new end, and after what else there is to tell', () => {
    sessionStorage.clear();
    const { publish, views, asked, close } = start();
    const inDays = (days: number) => new Date(Date.now() + days * 86_400_000).toISOString();
    const [week, month] = [inDays(7), inDays(30)];
    views.set([VoucherComponent]);
    publish({ selfExclusionEndDate: week });
    views.set([]);
    publish({ selfExclusionEndDate: week, hasAcceptedGcu: false });
    expect(asked().at(-1)).toBe(AcceptGcuComponent);
    close();
    const told = [week, week, month, month].map((selfExclusionEndDate) => {
      publish({ selfExclusionEndDate });
      close();
      return asked().length;
    });
    expect(told).toEqual([1, 0, 1, 0]);
    TestBed.inject(StoredValues).wipe('logout');
    publish({ selfExclusionEndDate: month });
    expect(asked()).toHaveLength(1);
  });

  it('tells each piece of news until it was closed, one at a time', () => {
    const { publish, asked, close } = start();
    const betSystems = { betSystems: [], onlyForCurrentMonth: false };
    const loyaltyStatus = { icon: '', name: 'Gold' };
    const record = { notificationInformations: { betSystems, loyaltyStatus } };
    publish(record);
    publish(record);
    expect(asked()).toEqual([WonBetSystemsNotificationComponent, WonBetSystemsNotificationComponent]);
    close();
    publish(record);
    expect(asked()).toEqual([LoyaltyStatusNotificationComponent]);
    close();
    publish(record);
    expect(asked()).toEqual([]);
  });
});
