import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import type { OperatorConfiguration } from '../../../core/wire/operator-configuration';
import { startCore } from '../../../core/testing/start-core';
import { PopinHostComponent } from '../popin-host/popin-host.component';
import { askBeforeData } from './ask-before-data';

@Component({ selector: 'kq-shops', template: '' })
class ShopsComponent {
  readonly mayLoad = askBeforeData('WARN', '/back');
}
@Component({ selector: 'kq-back', template: '' })
class BackComponent {}

it('asks once, however late the page is that a no leads to', async () => {
  let arrive!: (isThere: boolean) => void;
  const isThere = new Promise<boolean>((resolve) => (arrive = resolve));
  startCore({
    operator: { onlineConfiguration: { warnOnDataConsumption: true } } as OperatorConfiguration,
    providers: [provideRouter([{ path: 'back', component: BackComponent, canActivate: [() => isThere] }])],
  });
  [PopinHostComponent, ShopsComponent].forEach((view) => TestBed.createComponent<unknown>(view));
  const questions = () => document.querySelectorAll('kq-warning-data');
  await vi.waitFor(() => expect(questions()).toHaveLength(1));
  questions()[0]!.querySelector<HTMLElement>('.btn:not(.primary)')!.click();
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(questions()).toHaveLength(0);
  arrive(true);
  await vi.waitFor(() => expect(TestBed.inject(Router).url).toBe('/back'));
});
