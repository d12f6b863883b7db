import { AsyncSubject, type Observable } from 'rxjs';

/**
 * Does the work at once and exactly once, however many listen, and keeps its answer for whoever comes later.
 * It goes on to its end when nobody listens any more: for logins, bets and payments.
 */
export function sendOnce<T>(work: Observable<T>): Observable<T> {
  const answer = new AsyncSubject<T>();
  work.subscribe(answer);
  return answer.asObservable();
}
