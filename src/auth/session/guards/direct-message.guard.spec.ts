import { TestBed } from '@angular/core/testing';
import { startSession } from '../testing/start-session';
import { AccountNotValidatedError, DirectMessageGuard } from './direct-message.guard';

it.each([
  ['allowed', 200, true, true],
  ['refused', 200, false, expect.any(AccountNotValidatedError)],
  ['not known, after a fault', 500, undefined, true],
])('the messages are %s', (_name, status, canViewDirectMessages, outcome) => {
  const { asked } = startSession();
  const told: unknown[] = [];
  const next = (answer: unknown) => told.push(answer);
  TestBed.inject(DirectMessageGuard).canActivate().subscribe({ next, error: next });
  asked('direct-message/configuration').flush({ canViewDirectMessages }, { status, statusText: '' });
  expect(told).toEqual([outcome]);
});
