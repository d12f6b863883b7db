import { inject, Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import { Cacheable, CacheKey } from '../../core/caching/cacheable';
import { EventsApi, OperatorFiles } from '../../core/http/platform-api';
import { I18nService } from '../../core/translations/i18n.service';
import type { HorseRaceBetTypeWithIcon } from '../../core/wire/catalogue';
import type { HorseracingHowToContent } from './how-to-content';

/** What the help of the races shows. All its pages share one download in each language. */
@Injectable({ providedIn: 'root' })
export class HorseracingAboutService {
  private readonly files = inject(OperatorFiles);
  private readonly events = inject(EventsApi);
  private readonly i18n = inject(I18nService);

  @CacheKey() protected get userLanguage(): string | undefined {
    return this.i18n.currentLanguageCode;
  }

  @Cacheable()
  getHorseRacingHowToContent(): Observable<HorseracingHowToContent> {
    return this.files.get(`horseracing-how-to/${this.i18n.currentLanguageCode}.json`);
  }

  @Cacheable()
  getHorseRacingBetTypesWithIcon(): Observable<HorseRaceBetTypeWithIcon[]> {
    return this.events.get('bet-types/horse-racing/with-icons');
  }
}
