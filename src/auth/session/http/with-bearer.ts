import type { HttpRequest } from '@angular/common/http';

/** The request as the token's owner sends it; without a token, as a visitor does. */
export function withBearer<T>(request: HttpRequest<T>, token: string | null): HttpRequest<T> {
  return token ? request.clone({ setHeaders: { Authorization: `Bearer ${token}` } }) : request;
}
