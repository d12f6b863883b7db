import { inject, InjectionToken, REQUEST_CONTEXT } from '@angular/core';
import type { Sanitizer } from './sanitizer';

/** What the hosting server hands over with a request, so that foreign markup can be cleaned there. */
export interface SanitizerContext {
  sanitizer?: Sanitizer;
}

/** The sanitiser where there is one from the start: on a server. A browser loads it with the first new markup. */
export const READY_SANITIZER = new InjectionToken<Sanitizer | null>('ReadySanitizer', {
  providedIn: 'root',
  factory: () => inject<SanitizerContext>(REQUEST_CONTEXT, { optional: true })?.sanitizer ?? null,
});
