import { inject, InjectionToken, REQUEST_CONTEXT } from '@angular/core';

/** What the hosting server hands over with a request, so that a page can bring its theme along. */
export interface SheetsContext {
  /** The texts of small style sheets, by their address below the site's root. */
  sheets?: ReadonlyMap<string, string>;
}

/** Only on a server. A browser loads the sheets that it needs. */
export const CARRIED_SHEETS = new InjectionToken<ReadonlyMap<string, string> | null>('CarriedSheets', {
  providedIn: 'root',
  factory: () => inject<SheetsContext>(REQUEST_CONTEXT, { optional: true })?.sheets ?? null,
});
