import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { Timers } from '../../../core/browser/timers';
import { FocusLayers } from './focus-layers.service';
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

  const start = async () => {
    const fixture = TestBed.createComponent(PageComponent);
    const page = fixture.nativeElement as HTMLElement;
    document.body.append(page);
    await fixture.whenStable();
    const opener = page.querySelector<HTMLButtonElement>('#opener')!;
    opener.focus();
    /** Answers what then has the focus. */
    const show = async (...open: string[]) => {
      fixture.componentInstance.open.set(open);
      await fixture.whenStable();
      await firstValueFrom(TestBed.inject(Timers).afterPaint());
      return document.activeElement?.id;
    };
    return { opener, show };
  };

  it.each(steps)('%s', async (_name, ...path) => {
    const { show } = await start();
    for (const [open, focused] of path) expect(await show(...open)).toBe(focused);
  });

  it('goes back to a button that was disabled until its answer came, and not to one that was left', async () => {
    TestBed.inject(FocusLayers);
    const { opener, show } = await start();
    opener.disabled = true;
    opener.blur();
    await show('popin');
    opener.disabled = false;
    expect(await show()).toBe('opener');
    opener.blur();
    await show('popin');
    expect(await show()).toBe('');
  });
});
