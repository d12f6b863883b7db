import type { HttpEvent, HttpHandler, HttpInterceptor, HttpRequest } from '@angular/common/http';
import { inject, Injectable, Injector } from '@angular/core';
import type { Observable } from 'rxjs';
import { I18nService } from '../translations/i18n.service';

/** Tells the platform the customer's language, once one is in force. */
@Injectable({ providedIn: 'root' })
export class AcceptLanguageInterceptor implements HttpInterceptor {
  // A circular dependency, resolved at each request: the translations are loaded through this interceptor.
  private readonly injector = inject(Injector);

  intercept(request: HttpRequest<unknown>, next: HttpHandler): Observable<HttpEvent<unknown>> {
    const language = this.injector.get(I18nService).currentLanguageCode;
    return next.handle(language ? request.clone({ setHeaders: { 'Accept-Language': language } }) : request);
  }
}
