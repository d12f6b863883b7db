import { FetchBackend, HttpErrorResponse, type HttpEvent, HttpEventType, type HttpRequest } from '@angular/common/http';
import { DOCUMENT, inject, Injectable, REQUEST_CONTEXT } from '@angular/core';
import { interval, map, merge, type Observable, skip, takeWhile, tap } from 'rxjs';
import { SIDE_REQUEST } from '../../core/http/side-request';
import { FROM_RENDERER, type ServerContext } from './server-context';

/** What a page can do without must not keep it from the visitor. The browser asks again for what is missing. */
const LONGEST_SIDE_REQUEST = 300;
/**
 * Counted in steps: while this process is busy, as with the first page after its start, none passes. One long timer
 * would be over before an answer that has long arrived is read.
 */
const STEP = 20;
/** The framework's number for an answer that is longer than it takes on a server. */
const TOO_LONG = -2825;

/**
 * Sends the server's requests. The application asks below its own address, as in the browser, so that the browser finds
 * the answers in the page; here that address is exchanged for the platform's.
 */
@Injectable()
export class PlatformBackend extends FetchBackend {
  private readonly ownAddress = `${inject(DOCUMENT).location.origin}/`;
  private readonly context = inject<ServerContext>(REQUEST_CONTEXT, { optional: true });

  override handle(request: HttpRequest<unknown>): Observable<HttpEvent<unknown>> {
    const { url, context } = request;
    const platform = this.context?.platform;
    const isOwn = platform && url.startsWith(this.ownAddress);
    const asked = request.clone({
      url: isOwn ? `${platform}/${url.slice(this.ownAddress.length)}` : url,
      setHeaders: { [FROM_RENDERER]: '1' },
    });
    const answer = super
      .handle(asked)
      .pipe(tap({ error: (failure: HttpErrorResponse) => this.reportTooLong(asked.url, failure) }));
    return context.get(SIDE_REQUEST) ? giveUpSoon(answer, url) : answer;
  }

  /** The page shows a loader in its place. */
  private reportTooLong(url: string, failure: HttpErrorResponse): void {
    const { code } = (failure.error ?? {}) as { code?: number };
    if (code !== TOO_LONG) return;
    this.context?.report?.({ message: `The answer of ${url} is longer than 1 MB: the browser asks for it` });
  }
}

function giveUpSoon(answer: Observable<HttpEvent<unknown>>, url: string): Observable<HttpEvent<unknown>> {
  const limit = interval(STEP).pipe(
    skip(LONGEST_SIDE_REQUEST / STEP - 1),
    map(() => {
      throw new HttpErrorResponse({ url, statusText: 'The page goes out without it' });
    }),
  );
  return merge(answer, limit).pipe(takeWhile(({ type }) => type !== HttpEventType.Response, true));
}
