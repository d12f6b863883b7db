import { type Observable, of } from 'rxjs';

const NOT_FOUND = 404;

/** What was asked for does not exist: to try again would help nobody. */
export function isMissing(failure: unknown): boolean {
  return (failure as { status?: unknown } | null | undefined)?.status === NOT_FOUND;
}

/** For `catchError`: what does not exist is null, and no failure. */
export function nullIfMissing(failure: unknown): Observable<null> {
  if (isMissing(failure)) return of(null);
  throw failure;
}
