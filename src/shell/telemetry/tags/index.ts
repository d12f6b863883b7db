import type { Injector, Type } from '@angular/core';
import { OperatorConfigurationToken } from '../../../core/configuration/tokens';
import type { TelemetryConfiguration } from '../../../core/wire/operator-configuration';
import type { TelemetryTag } from '../telemetry-tag';
import { ClarityTelemetryService } from './clarity-telemetry.service';
import { E2TelemetryService } from './e2-telemetry.service';
import { EskimiTelemetryService } from './eskimi-telemetry.service';
import { ExoclickTelemetryService } from './exoclick-telemetry.service';
import { FacebookTelemetryService } from './facebook-telemetry.service';
import { GoogleTelemetryService } from './google-telemetry.service';
import { SportRadarTelemetryService } from './sport-radar-telemetry.service';

/** By their entry in the operator's configuration, in the order in which they hear an event. */
const TAGS: Record<keyof TelemetryConfiguration, Type<TelemetryTag>> = {
  facebook: FacebookTelemetryService,
  google: GoogleTelemetryService,
  e2: E2TelemetryService,
  exoclick: ExoclickTelemetryService,
  eskimi: EskimiTelemetryService,
  sportRadar: SportRadarTelemetryService,
  clarity: ClarityTelemetryService,
};

/** The tags that the operator has configured. One that is asked for the first time loads its script. */
export function createTags(injector: Injector): TelemetryTag[] {
  const configured = injector.get(OperatorConfigurationToken).telemetryConfiguration ?? {};
  const names = Object.keys(TAGS) as (keyof TelemetryConfiguration)[];
  return names.filter((name) => configured[name]).map((name) => injector.get(TAGS[name]));
}
