import { inject, Injectable } from '@angular/core';
import { ScriptLoaderService, type ScriptOptions } from '../../../core/browser/script-loader.service';
import { UrlConfiguration } from '../../../core/configuration/url-configuration';
import type { TelemetryConfiguration } from '../../../core/wire/operator-configuration';

/** The outside parties' scripts. A party whose address the settings leave out is never asked. */
@Injectable({ providedIn: 'root' })
export class TagScripts {
  private readonly loader = inject(ScriptLoaderService);
  private readonly hosts = inject(UrlConfiguration).outside?.tags ?? {};

  /** The path is what follows the party's address in the settings. Nobody waits for the script. */
  add(tag: keyof TelemetryConfiguration, path: string, options?: ScriptOptions): void {
    const host = this.hosts[tag];
    this.loader.load(host && host + path, options);
  }
}
