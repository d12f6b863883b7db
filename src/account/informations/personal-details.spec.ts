import { identityAction, personalDetails } from './personal-details';

it.each([
  [undefined, true, 'confirm identity'],
  ['WaitingForCustomer', true, 'confirm identity'],
  ['Rejected', true, 'confirm identity'],
  ['ToBeVerified', true, 'wait'],
  ['Verified', true, 'edit'],
  [undefined, false, 'edit'],
] as const)('with the status %s, and a check: %s, customers can "%s"', (status, hasCheck, action) => {
  expect(identityAction(status, hasCheck)).toBe(action);
});

it('shows only what is known, and the birth date as the day that was meant', () => {
  // The midnight of a device in New York.
  const profile = { lastName: '', street: '4 Lark Lane', city: 'Kingsmere', birthdate: '1990-03-01T05:00:00.000Z' };
  expect(personalDetails(profile).map(({ value }) => value)).toEqual([
    '1990-03-01T00:00:00.000Z',
    '4 Lark Lane Kingsmere',
  ]);
});
