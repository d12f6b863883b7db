import { inject, Injectable } from '@angular/core';
import { OperatorConfigurationToken } from '../../../core/configuration/tokens';
import type { TelemetryTag } from '../telemetry-tag';
import { TagScripts } from './tag-scripts';

/** The ExoClick goal tag counts that it was loaded and is told nothing. */
@Injectable({ providedIn: 'root' })
export class ExoclickTelemetryService implements TelemetryTag {
  constructor() {
    const { trackingId } = inject(OperatorConfigurationToken).telemetryConfiguration!.exoclick!;
    inject(TagScripts).add('exoclick', '/tag_gen.js', {
      attributes: { type: 'application/javascript', 'data-goal': String(trackingId) },
    });
  }
}
