import { TestBed } from '@angular/core/testing';
import { PlatformClock } from './platform-clock.service';

it('is right from the first moment of the next page', () => {
  TestBed.inject(PlatformClock).learn(Date.now() - 240_000);
  TestBed.resetTestingModule();
  expect(TestBed.inject(PlatformClock).read()).toBeLessThan(Date.now() - 200_000);
  sessionStorage.clear();
});
