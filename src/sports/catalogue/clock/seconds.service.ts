import { inject, Injectable } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { map, NEVER, startWith, switchMap } from 'rxjs';
import { AppStateService } from '../../../core/browser/app-state.service';
import { Timers } from '../../../core/browser/timers';
import { WINDOW } from '../../../core/browser/window';

/** The device's time, once a second, for all that counts by itself. Only what reads it is drawn. */
@Injectable({ providedIn: 'root' })
export class SecondsService {
  private readonly timers = inject(Timers);

  /** In milliseconds. Undefined until the page stands, and on the server. */
  readonly now = toSignal(
    inject(WINDOW)
      ? inject(AppStateService).isReady$.pipe(
          switchMap(() => this.timers.every(1000).pipe(startWith(0))),
          map(() => Date.now()),
        )
      : NEVER,
  );
}
