import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { PushService, type PushSubscriptionRequest } from '../../core/live/push.service';
import { PushRelayService } from './push-relay.service';

describe('PushRelayService', () => {
  it('tells the hubs what the shown page follows, and forgets it with the page', () => {
    const told: unknown[][] = [];
    const note =
      (name: string) =>
      (...values: unknown[]) =>
        void told.push([name, ...values]);
    const push = {
      subscribeToEvents: note('events'),
      subscribeToOdds: note('odds'),
      register: note('register'),
      unRegisterCustomer: note('no customer'),
    };
    TestBed.configureTestingModule({ providers: [{ provide: PushService, useValue: push }] });
    const relay = TestBed.inject(PushRelayService);
    const nothing = [['events', []], ['odds', [], []], ['register']];
    const taken = () => told.splice(0);

    const wishes = new Subject<PushSubscriptionRequest>();
    relay.follow({ getSubscription: () => wishes });
    expect(taken()).toEqual([]);
    wishes.next({ eventSubscriptions: [1], betTypeSubscriptions: [2] });
    wishes.next({ eventSubscriptions: [], betTypeSubscriptions: [3], betTypeByEventSubscriptions: [1] });
    expect(taken()).toEqual([
      ['events', [1]],
      ['odds', [2], []],
      ['register'],
      ['events', []],
      ['odds', [3], [1]],
      ['register'],
    ]);

    relay.follow({});
    expect(taken()).toEqual(nothing);
    wishes.next({ eventSubscriptions: [9], betTypeSubscriptions: [] });
    expect(taken()).toEqual([]);
    relay.stop();
    expect(taken()).toEqual([...nothing, ['no customer']]);
  });
});
