import { inputBinding, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { startCore } from '../../../core/testing/start-core';
import { placedBet, placedLine } from '../../../placed-bets/testing/records';
import { WonBetLinesComponent } from './won-bet-lines.component';

it('shows three picks, then all, and all of the next bet too', async () => {
  const betOf = (id: number, picks: number) =>
    placedBet({ id, state: 'Won', betLines: Array.from({ length: picks }, () => placedLine()) });
  startCore();
  const bet = signal(betOf(1, 4));
  const fixture = TestBed.createComponent(WonBetLinesComponent, { bindings: [inputBinding('bet', bet)] });
  const page = fixture.nativeElement as HTMLElement;
  const picks = async () => {
    await fixture.whenStable();
    return page.querySelectorAll('.bet-line').length;
  };
  expect(await picks()).toBe(3);
  page.querySelector('button')?.click();
  expect(await picks()).toBe(4);
  bet.set(betOf(2, 5));
  expect(await picks()).toBe(5);
  bet.set(betOf(3, 3));
  expect(await picks()).toBe(3);
  expect(page.querySelector('button')).toBeNull();
});
