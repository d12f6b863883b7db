import { HttpClient } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import { UrlConfiguration } from '../configuration/url-configuration';
import { type QueryParameters, toQueryString } from '../http/query-string';

/** Requests to the platform's catalogue. Failures reach the caller as they are. */
@Injectable({ providedIn: 'root' })
export class CatalogueApi {
  private readonly http = inject(HttpClient);
  private readonly urls = inject(UrlConfiguration);

  get<T>(path: string, query?: QueryParameters): Observable<T> {
    return this.http.get<T>(this.urls.apiEventsBaseUrl + path + (query ? toQueryString(query) : ''));
  }

  post<T>(path: string, body: unknown): Observable<T> {
    return this.http.post<T>(this.urls.apiEventsBaseUrl + path, body);
  }
}
