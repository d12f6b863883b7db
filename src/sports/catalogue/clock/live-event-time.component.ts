import { Component, computed, input } from '@angular/core';
import { I18nPipe } from '../../../core/translations/transforms/i18n.pipe';
import type { Event } from '../../../core/wire/catalogue';
import { sportOf } from '../sports';
import { ALL_BREAKS, isIn, periodKey } from './breaks';
import { LiveTimerComponent } from './live-timer.component';

/** Where a match stands: its clock, or the name of its period or pause. Nothing for a sport without either. */
@Component({
  selector: 'kq-live-event-time',
  imports: [I18nPipe, LiveTimerComponent],
  template: `
    @if (hasClock()) {
      <kq-live-timer [data]="event().data" [entryPointId]="event().entryPointId" />
    } @else {
      {{ period() | i18n }}
    }
  `,
})
export class LiveEventTimeComponent {
  readonly event = input.required<Event>();
  private readonly clock = computed(() => sportOf(this.event().entryPointId)?.clock);
  protected readonly hasClock = computed(
    () => this.clock() === 'running' && !isIn(ALL_BREAKS, this.event().stateDetails),
  );
  protected readonly period = computed(() =>
    this.clock() ? periodKey(this.event().entryPointId, this.event().stateDetails) : null,
  );
}
