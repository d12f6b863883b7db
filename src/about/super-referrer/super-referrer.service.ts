import { inject, Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import { CustomerApi } from '../../core/http/platform-api';

/** Takes requests to become a super-referrer. */
@Injectable({ providedIn: 'root' })
export class SuperReferrerService {
  private readonly api = inject(CustomerApi);

  superReferrerRegistration(email: string): Observable<unknown> {
    return this.api.post('super-referrer/register', { email });
  }
}
