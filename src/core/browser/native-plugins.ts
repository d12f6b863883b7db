import { inject, InjectionToken } from '@angular/core';
import { WINDOW } from './window';

/** The device functions that the native phone shell puts on its window, by name. A browser has none. */
export const NativePlugins = new InjectionToken<Readonly<Record<string, unknown>>>('NativePlugins', {
  providedIn: 'root',
  factory: () => (inject(WINDOW) as { nativePlugins?: Record<string, unknown> } | null)?.nativePlugins ?? {},
});
