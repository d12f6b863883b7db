import { inject, Injectable } from '@angular/core';
import { WINDOW } from '../../../core/browser/window';
import { OperatorConfigurationToken } from '../../../core/configuration/tokens';
import type { TelemetryTag } from '../telemetry-tag';
import { type TakenOver, untilTakenOver } from './outside-calls';
import { TagScripts } from './tag-scripts';

interface EskimiGlobals {
  esk?: TakenOver;
  ___esk?: TakenOver;
}

/** Eskimi hears the names of the events, without their data. */
@Injectable({ providedIn: 'root' })
export class EskimiTelemetryService implements TelemetryTag {
  private readonly page = inject(WINDOW) as EskimiGlobals;

  constructor() {
    if (this.page.esk) return;
    this.page.esk = untilTakenOver();
    this.page.___esk ??= this.page.esk;
    inject(TagScripts).add('eskimi', '/assets/js/e/gtr.min.js?_=0.0.0.4', { beforeFirstScript: true });
    this.page.esk('init', inject(OperatorConfigurationToken).telemetryConfiguration!.eskimi!.trackingId);
  }

  trackEvent(name: string): void {
    this.page.esk?.('event', 'custom_event', name);
  }
}
