import { TestBed } from '@angular/core/testing';
import { wayToScroll } from './motion';
import { WINDOW } from './window';

it('the page glides to another place, but not for customers who want no movement', () => {
  let isReduced = false;
  const window = { matchMedia: () => ({ matches: isReduced }) };
  TestBed.configureTestingModule({ providers: [{ provide: WINDOW, useValue: window }] });
  const way = TestBed.runInInjectionContext(wayToScroll);
  expect(way()).toBe('smooth');
  isReduced = true;
  expect(way()).toBe('instant');
});
