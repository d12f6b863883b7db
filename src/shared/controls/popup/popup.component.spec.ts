import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { of } from 'rxjs';
import { MediaService, MediaSize } from '../../../core/browser/media.service';
import { startCore } from '../../../core/testing/start-core';
import { PopupComponent } from './popup.component';

@Component({
  imports: [PopupComponent],
  template: `<kq-popup [opened]="opened()" (close)="closes = closes + 1" />`,
})
class PanelComponent {
  readonly opened = signal(true);
  closes = 0;
}

it('a popup holds the page while it is open, and asks to be closed by every navigation', async () => {
  startCore({ providers: [{ provide: MediaService, useValue: { media$: of(MediaSize.lg) } }] });
  const fixture = TestBed.createComponent(PanelComponent);
  await fixture.whenStable();
  const isHeld = () => document.documentElement.classList.contains('hidden-in-xs');
  expect(isHeld()).toBe(true);
  fixture.componentInstance.opened.set(false);
  await fixture.whenStable();
  expect(isHeld()).toBe(false);
  await TestBed.inject(Router).navigateByUrl('/');
  expect(fixture.componentInstance.closes).toBe(1);
  fixture.componentInstance.opened.set(true);
  await fixture.whenStable();
  fixture.destroy();
  expect(isHeld()).toBe(false);
});

it('a popup closes by a press beside its content, and not when a press from inside ends there', async () => {
  startCore({ providers: [{ provide: MediaService, useValue: { media$: of(MediaSize.sm) } }] });
  const fixture = TestBed.createComponent(PanelComponent);
  await fixture.whenStable();
  const page = fixture.nativeElement as HTMLElement;
  const press = (from: string, to: string) => {
    page.querySelector(from)!.dispatchEvent(new Event('pointerdown', { bubbles: true }));
    page.querySelector(to)!.dispatchEvent(new Event('click', { bubbles: true }));
    return fixture.componentInstance.closes;
  };
  expect([press('.close .icon', '.content'), press('.content', '.content')]).toEqual([0, 1]);
});
