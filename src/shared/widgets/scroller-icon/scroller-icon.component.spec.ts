import { TestBed } from '@angular/core/testing';
import { startCore } from '../../../core/testing/start-core';
import { ScrollerIconComponent } from './scroller-icon.component';

describe('ScrollerIconComponent', () => {
  const touch = (name: string, ...heights: number[]): Event =>
    Object.assign(new Event(name), { touches: heights.map((clientY) => ({ clientY })) });
  const wheel = (deltaY: number): Event => new WheelEvent('wheel', { deltaY });

  it.each([
    ['a wheel turned up', 201, [wheel(-1)], true],
    ['a wheel turned up near the top', 200, [wheel(-1)], false],
    ['a wheel turned up and down again', 201, [wheel(-1), wheel(1)], false],
    ['a finger moved down', 101, [touch('touchstart', 50), touch('touchmove', 60)], true],
    ['a finger moved down near the top', 100, [touch('touchstart', 50), touch('touchmove', 60)], false],
    ['a finger moved up', 101, [touch('touchstart', 50), touch('touchmove', 40)], false],
    ['two fingers', 101, [touch('touchstart', 50), touch('touchmove', 60, 90)], false],
  ])('after %s at %i pixels', async (_name, scrollY, gestures, shown) => {
    startCore();
    vi.stubGlobal('scrollY', scrollY);
    const fixture = TestBed.createComponent(ScrollerIconComponent);
    const element = fixture.nativeElement as HTMLElement;
    vi.spyOn(element.parentElement!, 'getBoundingClientRect').mockReturnValue({ bottom: 5000 } as DOMRect);
    await fixture.whenStable();
    for (const gesture of gestures) window.dispatchEvent(gesture);
    await new Promise((later) => setTimeout(later, 5));
    await fixture.whenStable();
    expect(!!element.querySelector('button')).toBe(shown);
    vi.unstubAllGlobals();
    vi.restoreAllMocks();
  });
});
