import { inject, Injectable } from '@angular/core';
import { WINDOW } from '../../../core/browser/window';
import { OperatorConfigurationToken } from '../../../core/configuration/tokens';
import type { TelemetryTag } from '../telemetry-tag';
import { keepCalls } from './outside-calls';
import { TagScripts } from './tag-scripts';

interface ClarityGlobals {
  clarity?: ((...values: unknown[]) => void) & { q?: unknown[] };
}

/** Microsoft Clarity: its script watches the page by itself and is told nothing. */
@Injectable({ providedIn: 'root' })
export class ClarityTelemetryService implements TelemetryTag {
  constructor() {
    const page = inject(WINDOW) as ClarityGlobals;
    const q: unknown[] = [];
    page.clarity ??= Object.assign(keepCalls(q), { q });
    const { clientId } = inject(OperatorConfigurationToken).telemetryConfiguration!.clarity!;
    inject(TagScripts).add('clarity', `/tag/${clientId}`, { beforeFirstScript: true });
  }
}
