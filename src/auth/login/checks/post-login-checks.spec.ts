import { postLoginActions } from './post-login-checks';

type Customer = Parameters<typeof postLoginActions>[0];

describe('the checks of a customer record', () => {
  const now = new Date('2026-06-01T12:00:00Z');
  const actions = (changes: Partial<Customer>, address = '/sports') =>
    postLoginActions(
      {
        selfExclusionEndDate: null,
        state: 1,
        isLocked: false,
        mustChangePassword: false,
        hasAcceptedGcu: true,
        ...changes,
      },
      address,
      now,
    ).map((action) => action.do);
  const later = '2026-07-01T00:00:00Z';
  const notificationInformations = { loyaltyStatus: null };

  it.each<[string, Partial<Customer>, string, string[]]>([
    ['nothing to tell', {}, '/sports', []],
    ['a break', { selfExclusionEndDate: later }, '/sports', ['tellSelfExclusion']],
    ['a break that is over', { selfExclusionEndDate: '2026-05-01T00:00:00Z' }, '/sports', []],
    ['password before all else', { mustChangePassword: true, hasAcceptedGcu: false }, '/', ['updatePassword']],
    ['conditions', { hasAcceptedGcu: false, notificationInformations }, '/', ['acceptConditions']],
    ['the help for a password', { mustChangePassword: true }, '/about/content/help-account', []],
    ['conditions while registering', { hasAcceptedGcu: false, notificationInformations }, '/step2', ['notify']],
  ])('%s', (_name, changes, address, expected) => {
    expect(actions(changes, address)).toEqual(expected);
  });

  it('knows a break for ever', () => {
    const customer = { selfExclusionEndDate: '9999-12-31T00:00:00Z' } as Customer;
    expect(postLoginActions(customer, '/', now)).toMatchObject([{ isDefinitive: true }]);
  });
});
