import { DOCUMENT, inject, Injectable } from '@angular/core';
import { UrlConfiguration } from '../../../core/configuration/url-configuration';
import type { TelemetryConfiguration } from '../../../core/wire/operator-configuration';

interface TagScript {
  tag: keyof TelemetryConfiguration;
  /** What follows the party's address in the settings. */
  path: string;
  place: 'before the first script' | 'end of the body';
  attributes?: Record<string, string>;
}

/** Puts the outside parties' scripts into the page. A party whose address the settings leave out is never asked. */
@Injectable({ providedIn: 'root' })
export class TagScripts {
  private readonly document = inject(DOCUMENT);
  private readonly hosts = inject(UrlConfiguration).outside?.tags ?? {};

  add({ tag, path, place, attributes = {} }: TagScript): void {
    const host = this.hosts[tag];
    if (!host) return;
    const script = this.document.createElement('script');
    for (const [name, value] of Object.entries(attributes)) script.setAttribute(name, value);
    script.async = true;
    script.src = host + path;
    const first = place === 'end of the body' ? null : this.document.querySelector('script');
    if (first) first.before(script);
    else this.document.body.append(script);
  }
}
