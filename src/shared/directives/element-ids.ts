import { inject, Injectable } from '@angular/core';
import { WINDOW } from '../../core/browser/window';

/** Ids for elements that others point to. The browser's differ from the server's, which may still be on the page. */
@Injectable({ providedIn: 'root' })
export class ElementIds {
  private readonly side = inject(WINDOW) ? 'kq-' : 'kq-s';
  private count = 0;

  next(): string {
    return `${this.side}${++this.count}`;
  }
}
