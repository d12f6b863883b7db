import { FetchBackend, HttpErrorResponse, type HttpEvent, HttpEventType, type HttpRequest } from '@angular/common/http';
import { DOCUMENT, inject, Injectable, REQUEST_CONTEXT } from '@angular/core';
import { interval, map, merge, type Observable, skip, takeWhile } from 'rxjs';
import { SIDE_REQUEST } from '../../core/http/side-request';
import { FROM_RENDERER, type ServerContext } from './server-context';

/** What a page can do without must not keep it from the visitor. The browser asks again for what is missing. */
const LONGEST_SIDE_REQUEST = 300;
/**
 * Counted in steps: while this process is busy, as with the first page after its start, none passes. One long timer
 * would be over before an answer that has long arrived is read.
 */
const STEP = 20;

/**
 * Sends the server's requests. The application asks below its own address, as in the browser, so that the browser finds
 * the answers in the page; here that address is exchanged for the platform's.
 */
@Injectable()
export class PlatformBackend extends FetchBackend {
  private readonly ownAddress = `${inject(DOCUMENT).location.origin}/`;
  private readonly platform = inject<ServerContext>(REQUEST_CONTEXT, { optional: true })?.platform;

  override handle(request: HttpRequest<unknown>): Observable<HttpEvent<unknown>> {
    const { url, context } = request;
    const isOwn = this.platform && url.startsWith(this.ownAddress);
    const answer = super.handle(
      request.clone({
        url: isOwn ? `${this.platform}/${url.slice(this.ownAddress.length)}` : url,
        setHeaders: { [FROM_RENDERER]: '1' },
      }),
    );
    return context.get(SIDE_REQUEST) ? giveUpSoon(answer, url) : answer;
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
