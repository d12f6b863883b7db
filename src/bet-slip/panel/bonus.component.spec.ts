import { inputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { startCore } from '../../core/testing/start-core';
import { BonusComponent } from './bonus.component';

const bonus = [
  { linesNumber: 3, coefficient: 1.05 },
  { linesNumber: 5, coefficient: 1.1 },
];

it.each([
  [3, '2 more at 1.40 for 10%', [true, false]],
  [5, 'highest', [true, true]],
])('with %i picks the gauge says "%s"', (linesNumber, text, steps) => {
  const translations = { 'BET-SLIP.NEXTBONUS.HTML': '{0} more at {1} for {2}', 'BET-SLIP.NEXTBONUS.MAX': 'highest' };
  startCore({ operator: { multipleBonus: { minimumOdds: 1.4, maxPayout: 0, bonus } }, translations });
  const next = { linesNumber: 5, coefficient: 1.1, percentage: '0.1000', linesToAdd: 2, minimalOdds: 1.4 };
  const view = TestBed.createComponent(BonusComponent, {
    bindings: [
      inputBinding('currentBonus', () => ({ linesNumber, coefficient: 1, percentage: '0' })),
      inputBinding('nextBonus', () => (linesNumber < 5 ? next : null)),
    ],
  });
  view.detectChanges();
  const element = view.nativeElement as HTMLElement;
  expect(element.querySelector('p')!.textContent.trim()).toBe(text);
  expect([...element.querySelectorAll('.steps i')].map((step) => step.classList.contains('on'))).toEqual(steps);
});
