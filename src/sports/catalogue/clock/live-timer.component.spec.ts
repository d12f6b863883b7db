import { inputBinding, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { AppStateService } from '../../../core/browser/app-state.service';
import { startCore } from '../../../core/testing/start-core';
import type { EventLiveData } from '../../../core/wire/catalogue';
import { LiveTimerComponent } from './live-timer.component';
import { clockAfter, readClock, writeClock } from './match-clock';

it.each<[EventLiveData, number, string]>([
  [{ eventTime: '12:59' }, 2, '13:01'],
  [{ remainingTimeInPeriod: '1:00', eventTime: '9:00' }, 1, '0:59'],
  [{ remainingTimeInPeriod: '0:02' }, 9, '0:00'],
  [{ eventTime: '45:00', stoppageTime: '2:58' }, 2, '45:00 +3:00'],
  [{ eventTime: '45:00', stoppageTime: '2:58', matchTimeExtended: '1:00' }, 0, '45:00 +1:00'],
  [{ eventTime: '5:07', clockStopped: 'true' }, 60, '5:07'],
  [{ eventTime: '45' }, 3, '--:--'],
])('%j after %i seconds', (data, seconds, expected) => {
  const { time, added } = clockAfter(readClock(data), seconds);
  const text = time === null ? '--:--' : writeClock(time);
  expect(added === null ? text : `${text} +${writeClock(added)}`).toBe(expected);
});

describe('kq-live-timer', () => {
  beforeEach(() => vi.useFakeTimers());
  afterEach(() => vi.useRealTimers());

  it('is right after the phone has slept, and follows the next message', async () => {
    startCore({ providers: [{ provide: AppStateService, useValue: { isReady$: of(true) } }] });
    const data = signal<EventLiveData>({ eventTime: '10:00' });
    const view = TestBed.createComponent(LiveTimerComponent, { bindings: [inputBinding('data', data)] });
    const shown = async (seconds: number) => {
      await vi.advanceTimersByTimeAsync(seconds * 1000);
      view.detectChanges();
      return (view.nativeElement as HTMLElement).textContent;
    };
    expect(await shown(0)).toBe('10:00');
    expect(await shown(3)).toBe('10:03');
    vi.setSystemTime(Date.now() + 600_000);
    expect(await shown(1)).toBe('20:04');
    const other = TestBed.createComponent(LiveTimerComponent, { bindings: [inputBinding('data', data)] });
    await vi.advanceTimersByTimeAsync(1000);
    other.detectChanges();
    expect((other.nativeElement as HTMLElement).textContent).toBe('20:05');
    data.set({ eventTime: '15:00' });
    expect(await shown(0)).toBe('15:00');
  });
});
