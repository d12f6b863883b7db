import { computed, inject, Injectable } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { map } from 'rxjs';
import { BetSlipService } from '../../../bet-slip/bet-slip.service';
import { createManualOddsBoostBetLine, createOddsBoostBetLine } from '../../../bet-slip/model/boost-line';
import { Timers } from '../../../core/browser/timers';
import { PlatformClock } from '../../../core/dates/platform-clock.service';
import type { ManualOddsBoost, OddsBoost } from '../../../core/wire/catalogue';
import { isBoostOpen, isManualBoostOpen } from './boost-rules';

const LOOK_AGAIN = 15_000;

/** Which boosts can be taken now, which are on the bet slip, and what a tap on one does. */
@Injectable({ providedIn: 'root' })
export class BoostPicks {
  private readonly slip = inject(BetSlipService);
  private readonly lines = toSignal(this.slip.$lines.pipe(map(({ lines }) => lines)), { requireSync: true });
  private readonly clock = inject(PlatformClock);
  private readonly now = toSignal(
    inject(Timers)
      .every(LOOK_AGAIN)
      .pipe(map(() => this.clock.read())),
  );
  private readonly picked = computed(() => new Set(this.lines().flatMap(({ oddsBoostId }) => oddsBoostId ?? [])));
  private readonly pickedManual = computed(
    () => new Set(this.lines().flatMap(({ manualOddsBoostId }) => manualOddsBoostId ?? [])),
  );

  isPicked({ id }: OddsBoost): boolean {
    return this.picked().has(id);
  }

  isManualPicked({ id }: ManualOddsBoost): boolean {
    return this.pickedManual().has(id);
  }

  isOpen(boost: OddsBoost): boolean {
    return isBoostOpen(boost, this.now() ?? this.clock.read());
  }

  isManualOpen(boost: ManualOddsBoost): boolean {
    return isManualBoostOpen(boost, this.now() ?? this.clock.read());
  }

  toggle(boost: OddsBoost): void {
    this.slip.toggleBetLine(createOddsBoostBetLine(boost));
  }

  toggleManual(boost: ManualOddsBoost): void {
    this.slip.toggleBetLine(createManualOddsBoostBetLine(boost));
  }
}
