import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormControl, FormsModule, ReactiveFormsModule } from '@angular/forms';
import { startCore } from '../../core/testing/start-core';
import { OddsFilterComponent } from './filters/odds-filter.component';
import { TextareaComponent } from './textarea/textarea.component';
import { ToggleComponent } from './toggle/toggle.component';

@Component({
  imports: [FormsModule, ToggleComponent],
  template: `<kq-toggle [disabled]="locked()" [ngModel]="value()" (ngModelChange)="reported.push($event)" />`,
})
class SwitchComponent {
  readonly locked = signal(false);
  readonly value = signal<boolean | undefined>(undefined);
  readonly reported: unknown[] = [];
}

it('a toggle reports what differs from the value it holds, and nothing while it is disabled', async () => {
  startCore();
  const fixture = TestBed.createComponent(SwitchComponent);
  const { locked, value, reported } = fixture.componentInstance;
  const click = async () => {
    await fixture.whenStable();
    (fixture.nativeElement as HTMLElement).querySelector('button')!.click();
  };
  await fixture.whenStable();
  expect(reported).toEqual([]);
  await click();
  value.set(true);
  await fixture.whenStable();
  value.set(false);
  await fixture.whenStable();
  locked.set(true);
  await click();
  expect(reported).toEqual([true, false]);
});

it('a text area sends on Enter what is not empty, and never a line break with it', async () => {
  startCore();
  const fixture = TestBed.createComponent(TextareaComponent);
  const sent: string[] = [];
  fixture.componentInstance.submitValue.subscribe((text) => sent.push(text));
  await fixture.whenStable();
  const area = (fixture.nativeElement as HTMLElement).querySelector('textarea')!;
  const enter = (more: KeyboardEventInit = {}) =>
    area.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', cancelable: true, ...more }));
  expect(enter()).toBe(false);
  area.value = 'Hello';
  area.dispatchEvent(new Event('input'));
  expect([enter({ shiftKey: true }), enter({ isComposing: true }), enter()]).toEqual([true, true, false]);
  expect(sent).toEqual(['Hello']);
});

it('a text area empties itself even between two renders', async () => {
  startCore();
  @Component({
    imports: [ReactiveFormsModule, TextareaComponent],
    template: `<kq-textarea [formControl]="text" (submitValue)="text.setValue('')" />`,
  })
  class MessageComponent {
    readonly text = new FormControl('');
  }
  const fixture = TestBed.createComponent(MessageComponent);
  await fixture.whenStable();
  const area = (fixture.nativeElement as HTMLElement).querySelector('textarea')!;
  area.value = '?';
  area.dispatchEvent(new Event('input'));
  area.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter' }));
  await fixture.whenStable();
  expect(area.value).toBe('');
});

it('the odds filter gives a new ceiling, and none for the selected one', () => {
  startCore();
  const fixture = TestBed.createComponent(OddsFilterComponent);
  fixture.componentRef.setInput('selectedOddsFilter', 1.5);
  fixture.detectChanges();
  const given: (number | null)[] = [];
  fixture.componentInstance.oddsFilterSelected.subscribe((ceiling) => given.push(ceiling));
  const buttons = [...(fixture.nativeElement as HTMLElement).querySelectorAll('button')];
  expect(buttons.filter((button) => button.classList.contains('selected'))).toEqual([buttons[2]]);
  for (const button of buttons) button.click();
  expect(given).toEqual([null, 1.25, null, 1.75, 2]);
});
