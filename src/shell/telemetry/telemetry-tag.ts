import type { Telemetry } from '../../core/telemetry/telemetry';

/** An outside party's analytics. A tag leaves out the operation that its party does not want to hear. */
export type TelemetryTag = Partial<Telemetry>;
