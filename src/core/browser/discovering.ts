import { InjectionToken } from '@angular/core';

/**
 * True while the build boots the application only to find its routes.
 * Start-up steps return early then: nobody answers their requests.
 */
export const DISCOVERING = new InjectionToken<boolean>('Discovering', { providedIn: 'root', factory: () => false });
