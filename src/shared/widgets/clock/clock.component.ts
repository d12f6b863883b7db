import { Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { map } from 'rxjs';
import { PlatformClock } from '../../../core/dates/platform-clock.service';

/** The device's time, for operators that must show it. */
@Component({
  selector: 'kq-clock',
  template: `
    @if (time(); as time) {
      <i class="icon kq-horloge" aria-hidden="true"></i>&nbsp;{{ time }}
    }
  `,
  styles: `
    @layer components {
      :host {
        display: inline-flex;
        align-items: center;
        white-space: nowrap;
      }
      .icon {
        inline-size: 1.2em;
        block-size: 1.2em;
      }
    }
  `,
})
export class ClockComponent {
  private readonly clock = toSignal(inject(PlatformClock).second$.pipe(map(() => new Date())));
  protected readonly time = computed(() => {
    const clock = this.clock();
    return clock && [clock.getHours(), clock.getMinutes(), clock.getSeconds()].map(twoDigits).join(':');
  });
}

function twoDigits(value: number): string {
  return String(value).padStart(2, '0');
}
