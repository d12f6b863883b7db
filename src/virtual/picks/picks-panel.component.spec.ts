import { TestBed } from '@angular/core/testing';
import { startCore } from '../../core/testing/start-core';
import { PicksPanelComponent } from './picks-panel.component';

it('asks for a stake of as many combinations as the market takes, and for none beyond', async () => {
  startCore({ translations: { 'BETLINE.FAILURES.MAXIMUMAMOUNTERROR': 'Stake too high' } });
  const panel = TestBed.createComponent(PicksPanelComponent);
  const market = { name: 'Tricast', baseAmount: 0.5, minimumAmountIncrement: 0.1, maximumAmount: 10 };
  panel.componentRef.setInput('market', market);
  panel.componentRef.setInput('picks', '[1-2-3]');
  panel.componentRef.setInput('canAdd', true);
  const bar = async (combinations: number) => {
    panel.componentRef.setInput('combinations', combinations);
    await panel.whenStable();
    const element = (panel.nativeElement as HTMLElement).querySelector('.bar')!;
    const { disabled } = element.querySelector<HTMLButtonElement>('.btn')!;
    return [element.querySelector('input')?.value, element.textContent.includes('Stake too high'), disabled];
  };
  expect(await bar(6)).toEqual(['3.00', false, false]);
  expect(await bar(24)).toEqual([undefined, true, true]);
  expect(await bar(2)).toEqual(['1.00', false, false]);
  panel.componentRef.setInput('market', { ...market, maximumAmount: null });
  expect(await bar(24)).toEqual(['12.00', false, false]);
});
