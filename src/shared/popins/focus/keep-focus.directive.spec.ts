import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { Timers } from '../../../core/browser/timers';
import { KeepFocusDirective } from './keep-focus.directive';

@Component({
  imports: [KeepFocusDirective],
  template: `
    <button id="opener" type="button">Open</button>
    @if (open().includes('banner')) {
      <div id="banner" [kqKeepFocus]="100"><button id="accept" type="button">Accept</button></div>
    }
    @if (open().includes('popin')) {
      <div id="popin" kqKeepFocus><button id="more" type="button">More</button></div>
    }
    @if (open().includes('next')) {
      <div id="next" kqKeepFocus><input id="name" cdkFocusInitial /></div>
    }
  `,
})
class PageComponent {
  readonly open = signal<string[]>([]);
}

describe('KeepFocusDirective', () => {
  const steps: [string, ...[open: string[], focused: string][]][] = [
    ['goes into what opens and back to what opened it', [['popin'], 'popin'], [[], 'opener']],
    [
      'goes back through layers that lie over each other',
      [['popin'], 'popin'],
      [['popin', 'next'], 'name'],
      [['popin'], 'popin'],
      [[], 'opener'],
    ],
    [
      'stays where it is when a lower layer closes under an open one, and then goes back past it',
      [['popin'], 'popin'],
      [['popin', 'next'], 'name'],
      [['next'], 'name'],
      [[], 'opener'],
    ],
    [
      'finds the way back when the first gives way to the second',
      [['popin'], 'popin'],
      [['next'], 'name'],
      [[], 'opener'],
    ],
    [
      'stays with the higher layer, and comes down when that goes',
      [['banner'], 'banner'],
      [['banner', 'popin'], 'banner'],
      [['popin'], 'popin'],
      [[], 'opener'],
    ],
  ];

  it.each(steps)('%s', async (_name, ...path) => {
    const fixture = TestBed.createComponent(PageComponent);
    const page = fixture.nativeElement as HTMLElement;
    document.body.append(page);
    await fixture.whenStable();
    page.querySelector<HTMLElement>('#opener')!.focus();
    for (const [open, focused] of path) {
      fixture.componentInstance.open.set(open);
      await fixture.whenStable();
      await firstValueFrom(TestBed.inject(Timers).afterPaint());
      expect(document.activeElement?.id).toBe(focused);
    }
  });
});
