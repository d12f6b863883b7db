import { Component, signal } from '@angular/core';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { FormsModule } from '@angular/forms';
import { startCore } from '../../../core/testing/start-core';
import { SelectComponent } from './select.component';

interface Month {
  name: string;
}

const [MAY, APRIL, MARCH]: [Month, Month, Month] = [{ name: 'May' }, { name: 'April' }, { name: 'March' }];
const TWO_MORE: Month = { name: '2 more' };

@Component({
  imports: [FormsModule, SelectComponent],
  template: `
    <kq-select
      [options]="options()"
      [placeholder]="placeholder()"
      [placeholderText]="placeholderText()"
      [appendToBody]="appendToBody()"
      [ngModel]="month()"
      (ngModelChange)="reported.push($event?.name)"
      (openWindow)="opened = $event"
    >
      <ng-template #selectTemplate let-month>{{ month.name }}</ng-template>
    </kq-select>
  `,
})
class MonthsComponent {
  readonly options = signal<Month[]>([MAY, APRIL]);
  readonly placeholder = signal<Month | undefined>(undefined);
  readonly placeholderText = signal<string | undefined>(undefined);
  readonly appendToBody = signal(false);
  readonly month = signal<Month | undefined>(undefined);
  readonly reported: (string | undefined)[] = [];
  opened?: boolean;
}

describe('SelectComponent', () => {
  let fixture: ComponentFixture<MonthsComponent>;
  let months: MonthsComponent;
  const field = () => (fixture.nativeElement as HTMLElement).querySelector('button')!;
  const list = () => document.querySelector<HTMLElement>('[role=listbox]');
  const shown = async () => {
    await fixture.whenStable();
    return field().textContent.trim();
  };

  beforeEach(() => {
    startCore();
    fixture = TestBed.createComponent(MonthsComponent);
    document.body.append(fixture.nativeElement as HTMLElement);
    months = fixture.componentInstance;
  });

  it('shows the first option until a value is written, and reports every value that is', async () => {
    expect(await shown()).toBe('May');
    months.month.set(APRIL);
    expect(await shown()).toBe('April');
    months.month.set(MARCH); // none of the options
    expect(await shown()).toBe('April');
    expect(months.reported).toEqual([undefined, 'April', 'March']);
  });

  it('shows options that arrive after the value', async () => {
    months.options.set([]);
    months.month.set(MARCH);
    expect(await shown()).toBe('');
    months.options.set([MAY, MARCH]);
    expect(await shown()).toBe('March');
  });

  it('shows a placeholder for a value outside its options', async () => {
    months.placeholder.set(TWO_MORE);
    months.month.set(MARCH);
    expect(await shown()).toBe('2 more');
    months.month.set(APRIL);
    expect(await shown()).toBe('April');
  });

  it('selects nothing by itself where a text says what to choose', async () => {
    months.placeholderText.set('Choose a month');
    expect(await shown()).toBe('Choose a month');
  });

  it.each([false, true])('opens, takes a choice and closes (list in the body: %s)', async (inBody) => {
    months.appendToBody.set(inBody);
    await shown();
    field().click();
    await shown();
    expect(months.opened).toBe(true);
    expect(list()!.parentElement === document.body).toBe(inBody);
    list()!.querySelectorAll<HTMLElement>('[role=option]')[1]!.click();
    expect(await shown()).toBe('April');
    expect([months.opened, list(), document.activeElement]).toEqual([false, null, field()]);
  });

  it('closes with a click elsewhere, and takes its list along when it goes', async () => {
    months.appendToBody.set(true);
    await shown();
    field().click();
    await shown();
    list()!.click();
    expect(months.opened).toBe(true);
    document.body.click();
    expect(months.opened).toBe(false);
    field().click();
    await shown();
    fixture.destroy();
    expect(list()).toBeNull();
  });

  it('does not stay behind when the popin around it scrolls', async () => {
    const popin = document.body.appendChild(document.createElement('div'));
    popin.append(fixture.nativeElement as HTMLElement);
    months.appendToBody.set(true);
    await shown();
    field().click();
    await shown();
    for (const along of [document, list()!]) along.dispatchEvent(new Event('scroll'));
    expect(months.opened).toBe(true);
    popin.dispatchEvent(new Event('scroll'));
    await shown();
    expect([months.opened, list()]).toEqual([false, null]);
    popin.remove();
  });
});
