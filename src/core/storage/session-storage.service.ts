import { inject, Injectable } from '@angular/core';
import { WINDOW } from '../browser/window';
import { WebStorage } from './web-storage';

/** Small state of this tab. */
@Injectable({ providedIn: 'root' })
export class SessionStorageService extends WebStorage {
  constructor() {
    const window = inject(WINDOW);
    super(() => window?.sessionStorage);
  }
}
