import { DestroyRef, effect, inject } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { AppStateService } from '../../core/browser/app-state.service';
import { Timers } from '../../core/browser/timers';
import { UserActivityService } from '../../core/browser/user-activity.service';

const INACTIVITY = 600_000;
const SHOWN_EVERY = 60_000;

/**
 * Nobody here sees the taps in another company's page: whoever plays there must not be logged out as if nobody was
 * there. Call it where a class's fields begin.
 */
export function letPlayInPeace(isPlaying: () => boolean): void {
  const activity = inject(UserActivityService);
  // The application begins its watch then.
  const isReady = toSignal(inject(AppStateService).isReady$);
  let isWatchOff = false;
  effect(() => {
    if (!isReady() || !isPlaying() || isWatchOff) return;
    activity.stopWatching();
    isWatchOff = true;
  });
  // An idle copy of the tab would end the session for both.
  const isPlayingOn = inject(Timers).every(SHOWN_EVERY).pipe(takeUntilDestroyed());
  isPlayingOn.subscribe(() => isWatchOff && activity.showLife());
  inject(DestroyRef).onDestroy(() => {
    if (isWatchOff) activity.startWatching(INACTIVITY);
  });
}
