import { inject } from '@angular/core';
import { WINDOW } from '../../core/browser/window';

/** Whether the customer wants no movement: then a wheel stands on its result at once. */
export function isMotionReduced(): boolean {
  return !!inject(WINDOW)?.matchMedia('(prefers-reduced-motion: reduce)').matches;
}
