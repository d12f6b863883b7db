import { Injectable } from '@angular/core';
import type { OutsideAddresses, UrlConfigurationFile } from '../wire/url-configuration';
import { SettingsRecord } from './settings-record';

/** Addresses of the platform's services, from "/configurations/config.json". */
@Injectable({ providedIn: 'root' })
export class UrlConfiguration extends SettingsRecord<UrlConfigurationFile> implements UrlConfigurationFile {
  apiBaseUrl!: string;
  apiEventsBaseUrl!: string;
  apiBettingBaseUrl!: string;
  apiAuthenticationBaseUrl!: string;
  apiPaymentProviderBaseUrl!: string;
  apiProxyBaseUrl!: string;
  liveApiBaseUrl!: string;
  assetsPath!: string;
  staticAssetsPath!: string;
  flagsBaseUrl!: string;
  virtualTeamsFlagsBaseUrl!: string;
  oddsBoostDefaultBackgroundUrl?: string;
  showThemesSelector?: boolean;
  appVersion!: string;
  outside?: OutsideAddresses;

  resolveUrlConfiguration(): void {
    this.complete();
  }
}
