import { TestBed } from '@angular/core/testing';
import { ScratchCoverComponent } from './scratch-cover.component';

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

it('takes no stroke before it is drawn, and does not wait for ever for its picture', () => {
  const fixture = TestBed.createComponent(ScratchCoverComponent);
  fixture.componentRef.setInput('picture', Object.assign(new Image(), { src: '/ball.svg' }));
  const heard: string[] = [];
  fixture.componentInstance.drawn.subscribe(() => heard.push('drawn'));
  fixture.componentInstance.pressed.subscribe(() => heard.push('pressed'));
  fixture.detectChanges();
  TestBed.tick();
  const canvas = (fixture.nativeElement as HTMLElement).querySelector('canvas')!;
  Object.assign(canvas, { getContext: () => null, setPointerCapture: () => undefined });
  const press = () => canvas.dispatchEvent(new MouseEvent('pointerdown'));
  press();
  expect(heard).toEqual([]);
  vi.advanceTimersByTime(5000);
  press();
  expect(heard).toEqual(['drawn', 'pressed']);
});
