import { provideHttpClient, withInterceptorsFromDi } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { type EnvironmentProviders, type Provider } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { forgetCachedAnswers } from '../caching/cacheable';
import { MediaService } from '../browser/media.service';
import { OperatorConfigurationToken } from '../configuration/tokens';
import { UrlConfiguration } from '../configuration/url-configuration';
import { CookieStorageService } from '../storage/cookie-storage.service';
import { I18nService } from '../translations/i18n.service';
import type { LocaleFormats, Translations } from '../wire/locale-file';
import type { OperatorConfiguration } from '../wire/operator-configuration';

export const englishFormats: LocaleFormats = {
  dayResources: 'Sunday,Monday,Tuesday,Wednesday,Thursday,Friday,Saturday',
  shortDayResources: 'Sun,Mon,Tue,Wed,Thu,Fri,Sat',
  monthResources: 'January,February,March,April,May,June,July,August,September,October,November,December',
  decimalSeparator: '.',
  thousandSeparator: ',',
  numberFormat: '#,##0.00',
  currencyFormat: '¤#,##0.00',
  dateFormat: 'EEE d MMMM',
  longDateFormat: 'd MMMM yyyy HH:mm',
  textDateFormat: 'EEEE d MMMM',
  shortTextDateFormat: 'EEE d MMMM',
  shortDateFormat: 'dd/MM/yyyy',
  monthDateFormat: 'MMMM yyyy',
  timeFormat: 'HH:mm',
  longTimeFormat: 'HH:mm:ss',
};

export const frenchFormats: LocaleFormats = {
  ...englishFormats,
  decimalSeparator: ',',
  thousandSeparator: '.',
  currencyFormat: '#,##0.00 ¤',
};

export interface CoreOptions {
  operator?: Partial<OperatorConfiguration>;
  language?: string;
  formats?: LocaleFormats;
  translations?: Translations;
  providers?: (Provider | EnvironmentProviders)[];
}

/**
 * The application as a test finds it after the start-up: an operator, a language in force, and a request client
 * whose calls the test answers. Add what the test needs; it is laid over the rest.
 */
export function startCore(options: CoreOptions = {}): HttpTestingController {
  const language = options.language ?? 'en';
  forgetCachedAnswers();
  TestBed.configureTestingModule({
    providers: [
      provideRouter([]),
      provideHttpClient(withInterceptorsFromDi()),
      provideHttpClientTesting(),
      MediaService,
      ...(options.providers ?? []),
    ],
  });
  Object.assign(TestBed.inject(OperatorConfigurationToken), {
    commercialCode: 'lf',
    key: 'larkfield',
    name: 'Larkfield',
    betCategories: ['SportsFixedOdds'],
    operatorFeatures: [],
    localization: { languages: ['en', 'fr'], defaultLanguage: language },
    odds: { formats: ['Decimal'], defaultFormat: 'Decimal' },
    currency: { symbol: '€', numberOfDecimals: 2 },
    customization: {},
    ...options.operator,
  });
  TestBed.inject(UrlConfiguration).fill({
    apiBaseUrl: '/customer/',
    apiEventsBaseUrl: '/events/',
    apiBettingBaseUrl: '/betting/',
    apiAuthenticationBaseUrl: '/authentication/',
    apiPaymentProviderBaseUrl: '/payments/',
    apiProxyBaseUrl: '/go/',
    liveApiBaseUrl: '/live/',
    assetsPath: '/pictures/',
    staticAssetsPath: '/files/',
    flagsBaseUrl: '/flags/',
    virtualTeamsFlagsBaseUrl: '/teams/',
    appVersion: '1',
  });
  const i18n = TestBed.inject(I18nService);
  i18n.use(language, { translations: options.translations ?? {}, formats: options.formats ?? englishFormats });
  TestBed.inject(CookieStorageService).setItem('cus_language', language);
  i18n.init();
  return TestBed.inject(HttpTestingController);
}
