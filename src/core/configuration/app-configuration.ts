import { Injectable } from '@angular/core';
import type { AppConfigurationFile } from '../wire/url-configuration';
import { SettingsRecord } from './settings-record';

/** Settings of the native shell, from "/configurations/app.config.json". Never filled in a browser. */
@Injectable({ providedIn: 'root' })
export class AppConfiguration extends SettingsRecord<AppConfigurationFile> {
  /** Names the operator to the platform. */
  operatorKey?: string;

  resolveAppConfiguration(): void {
    this.complete();
  }
}
