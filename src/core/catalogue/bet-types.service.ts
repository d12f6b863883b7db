import { inject, Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import { Cacheable, CacheKey } from '../caching/cacheable';
import { EventsApi } from '../http/platform-api';
import { I18nService } from '../translations/i18n.service';

/** What the platform explains about the kinds of markets. */
@Injectable({ providedIn: 'root' })
export class BetTypesService {
  private readonly api = inject(EventsApi);
  private readonly i18n = inject(I18nService);

  @CacheKey() protected get userLanguage(): string | undefined {
    return this.i18n.currentLanguageCode;
  }

  /** The explanation is foreign markup. */
  @Cacheable()
  getExplanations(betTypeId: number): Observable<{ html: string }> {
    return this.api.get(`bet-types/explanations/${betTypeId}`);
  }

  @Cacheable()
  getHorseRacingBetTypes<T = unknown>(): Observable<T[]> {
    return this.api.get('bet-types/horse-racing');
  }
}
