import { signal } from '@angular/core';
import type { Loaded } from '../../../core/loading/load-data';
import { lastShown } from './last-shown';

it('shows the last answer as an old one, until the next is there or has failed', () => {
  const [value, error] = [signal<string | undefined>('soccer'), signal<unknown>(undefined)];
  const shown = lastShown({ value, error } as unknown as Loaded<string>);
  const state = () => [shown.value(), shown.isOld()];
  expect(state()).toEqual(['soccer', false]);
  value.set(undefined);
  expect(state()).toEqual(['soccer', true]);
  value.set('tennis');
  expect(state()).toEqual(['tennis', false]);
  value.set(undefined);
  error.set(new Error());
  expect(state()).toEqual([undefined, false]);
});
