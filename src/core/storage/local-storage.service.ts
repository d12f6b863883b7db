import { inject, Injectable } from '@angular/core';
import { WINDOW } from '../browser/window';
import { WebStorage } from './web-storage';

/** Small state that outlives the visit. */
@Injectable({ providedIn: 'root' })
export class LocalStorageService extends WebStorage {
  constructor() {
    const window = inject(WINDOW);
    super(() => window?.localStorage);
  }
}
