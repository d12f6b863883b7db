import { FetchBackend, type HttpEvent, type HttpRequest } from '@angular/common/http';
import { DOCUMENT, inject, Injectable, REQUEST_CONTEXT } from '@angular/core';
import type { Observable } from 'rxjs';
import { SIDE_REQUEST } from '../../core/http/side-request';
import { FROM_RENDERER, type ServerContext } from './server-context';

/** What a page can do without must not keep it from the visitor. The browser asks again for what is missing. */
const LONGEST_SIDE_REQUEST = 300;

/**
 * Sends the server's requests. The application asks below its own address, as in the browser, so that the browser finds
 * the answers in the page; here that address is exchanged for the platform's.
 */
@Injectable()
export class PlatformBackend extends FetchBackend {
  private readonly ownAddress = `${inject(DOCUMENT).location.origin}/`;
  private readonly platform = inject<ServerContext>(REQUEST_CONTEXT, { optional: true })?.platform;

  override handle(request: HttpRequest<unknown>): Observable<HttpEvent<unknown>> {
    const { url, context, timeout } = request;
    const isOwn = this.platform && url.startsWith(this.ownAddress);
    return super.handle(
      request.clone({
        url: isOwn ? `${this.platform}/${url.slice(this.ownAddress.length)}` : url,
        timeout: context.get(SIDE_REQUEST) ? LONGEST_SIDE_REQUEST : timeout,
        setHeaders: { [FROM_RENDERER]: '1' },
      }),
    );
  }
}
