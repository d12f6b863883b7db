import { type Observable, of } from 'rxjs';
import type { PushSubscriptionRequest } from './push.service';

/** A page with live content offers what it shows. */
export interface PageWithPush {
  getSubscription(): Observable<PushSubscriptionRequest>;
}

const NOTHING: PushSubscriptionRequest = { eventSubscriptions: [], betTypeSubscriptions: [] };

/** What a routed page wants to follow. A page without live content ends what the page before has followed. */
export function wishesOf(page: unknown): Observable<PushSubscriptionRequest> {
  return hasPush(page) ? page.getSubscription() : of(NOTHING);
}

function hasPush(page: unknown): page is PageWithPush {
  return typeof (page as Partial<PageWithPush> | null)?.getSubscription === 'function';
}
