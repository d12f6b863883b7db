import { inject, Injectable } from '@angular/core';
import { type Observable, Subscription } from 'rxjs';
import { PushService, type PushSubscriptionRequest } from '../../core/live/push.service';

/** A page with live content offers what it shows. */
export interface PageWithPush {
  getSubscription(): Observable<PushSubscriptionRequest>;
}

const NOTHING: PushSubscriptionRequest = { eventSubscriptions: [], betTypeSubscriptions: [] };

/** Tells the hubs what the shown page follows. Each page's wishes replace those of the page before. */
@Injectable({ providedIn: 'root' })
export class PushRelayService {
  private readonly push = inject(PushService, { optional: true });
  private current = Subscription.EMPTY;

  follow(page: unknown): void {
    this.current.unsubscribe();
    if (hasPush(page)) this.current = page.getSubscription().subscribe((request) => this.push?.follow(request));
    else this.push?.follow(NOTHING);
  }

  stop(): void {
    this.current.unsubscribe();
    this.push?.follow(NOTHING);
    this.push?.unRegisterCustomer();
  }
}

function hasPush(page: unknown): page is PageWithPush {
  return typeof (page as Partial<PageWithPush> | null)?.getSubscription === 'function';
}
