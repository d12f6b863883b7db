import { InjectionToken } from '@angular/core';

const SPREAD = 3000;

/** How long this page waits before it asks for what all open pages ask for at the same moment. */
export const OwnTurn = new InjectionToken<number>('OwnTurn', {
  providedIn: 'root',
  factory: () => Math.random() * SPREAD,
});
