import {
  type HttpEvent,
  HttpErrorResponse,
  type HttpHandler,
  type HttpInterceptor,
  type HttpRequest,
} from '@angular/common/http';
import { inject, Injectable, Injector } from '@angular/core';
import { type NavigationBehaviorOptions, Router } from '@angular/router';
import { type Observable, tap } from 'rxjs';
import { PlatformStatus } from '../wire/api-error';

/** Leads to a page of its own when an answer has a certain status. The failure still reaches the caller. */
abstract class StatusNavigationInterceptor implements HttpInterceptor {
  // Resolved when needed: the router may itself wait for a request.
  private readonly injector = inject(Injector);

  protected abstract readonly status: number;
  protected abstract readonly page: string;
  protected readonly behaviour: NavigationBehaviorOptions = {};

  intercept(request: HttpRequest<unknown>, next: HttpHandler): Observable<HttpEvent<unknown>> {
    return next.handle(request).pipe(
      tap({
        error: (failure: unknown) => {
          if (!(failure instanceof HttpErrorResponse) || failure.status !== this.status) return;
          void this.injector.get(Router).navigateByUrl(`/${this.page}`, this.behaviour);
        },
      }),
    );
  }
}

/** The platform is in maintenance: say so under the address that the visitor sees. */
@Injectable({ providedIn: 'root' })
export class MaintenanceInterceptor extends StatusNavigationInterceptor {
  protected readonly status = PlatformStatus.Maintenance;
  protected readonly page = 'maintenance';
  protected override readonly behaviour = { skipLocationChange: true };
}

/** The customer must choose a new password first. */
@Injectable({ providedIn: 'root' })
export class UpdatePasswordInterceptor extends StatusNavigationInterceptor {
  protected readonly status = PlatformStatus.PasswordMustChange;
  protected readonly page = 'update-password';
}
