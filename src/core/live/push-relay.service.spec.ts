import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { PushService, type PushSubscriptionRequest } from './push.service';
import { PushRelayService } from './push-relay.service';

describe('PushRelayService', () => {
  it('tells the hubs what the shown page follows, and forgets it with the page', () => {
    const told: unknown[] = [];
    const push = {
      follow: (request: PushSubscriptionRequest) => told.push(request),
      unRegisterCustomer: () => told.push('no customer'),
    };
    TestBed.configureTestingModule({ providers: [{ provide: PushService, useValue: push }] });
    const relay = TestBed.inject(PushRelayService);
    const nothing = { eventSubscriptions: [], betTypeSubscriptions: [] };
    const taken = () => told.splice(0);

    const wishes = new Subject<PushSubscriptionRequest>();
    relay.follow({ getSubscription: () => wishes });
    expect(taken()).toEqual([]);
    const requests = [
      { eventSubscriptions: [1], betTypeSubscriptions: [2] },
      { eventSubscriptions: [], betTypeSubscriptions: [3], betTypeByEventSubscriptions: [1] },
    ];
    for (const request of requests) wishes.next(request);
    expect(taken()).toEqual(requests);

    relay.follow({});
    expect(taken()).toEqual([nothing]);
    wishes.next({ eventSubscriptions: [9], betTypeSubscriptions: [] });
    expect(taken()).toEqual([]);
    relay.stop();
    expect(taken()).toEqual([nothing, 'no customer']);
  });
});
