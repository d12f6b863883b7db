import { inject, InjectionToken, REQUEST_CONTEXT } from '@angular/core';
import type { WindowLike } from 'dompurify';
import { WINDOW } from '../../core/browser/window';

/** What the hosting server hands over with a request, so that foreign markup can be cleaned there. */
export interface SanitizerContext {
  sanitizerWindow?: WindowLike;
}

/** The window whose parser reads foreign markup. Null where there is none: then nothing foreign is shown. */
export const SANITIZER_WINDOW = new InjectionToken<WindowLike | null>('SanitizerWindow', {
  providedIn: 'root',
  factory: () =>
    inject(WINDOW) ?? inject<SanitizerContext>(REQUEST_CONTEXT, { optional: true })?.sanitizerWindow ?? null,
});
