import { postLoginActions } from './post-login-checks';

type Customer = Parameters<typeof postLoginActions>[0];

describe('the checks of a customer record', () => {
  const now = new Date('2026-06-01T12:00:00Z');
  const actions = (changes: Partial<Customer>, address = '/sports', global: object | undefined = undefined) =>
    postLoginActions(
      {
        balance: 50,
        selfExclusionEndDate: null,
        state: 1,
        isLocked: false,
        mustChangePassword: false,
        hasAcceptedGcu: true,
        ...changes,
      },
      { global } as never,
      address,
      now,
    ).map((action) => action.do);
  const alertAt = (mininumBalanceBeforeAlert: number) => ({ mininumBalanceBeforeAlert });
  const later = '2026-07-01T00:00:00Z';
  const notificationInformations = { loyaltyStatus: null };

  it.each<[string, Partial<Customer>, string, object | undefined, string[]]>([
    ['nothing to tell', {}, '/sports', alertAt(2), []],
    ['a balance at the threshold', { balance: 2 }, '/sports', alertAt(2), ['alertLowBalance']],
    ['no threshold', { balance: 0 }, '/sports', undefined, []],
    ['low balance hides the break', { balance: 0, selfExclusionEndDate: later }, '/', alertAt(2), ['alertLowBalance']],
    ['a break', { selfExclusionEndDate: later }, '/sports', undefined, ['tellSelfExclusion']],
    ['a break that is over', { selfExclusionEndDate: '2026-05-01T00:00:00Z' }, '/sports', undefined, []],
    [
      'password before all else',
      { mustChangePassword: true, hasAcceptedGcu: false },
      '/',
      undefined,
      ['updatePassword'],
    ],
    ['conditions', { hasAcceptedGcu: false, notificationInformations }, '/', undefined, ['acceptConditions']],
    ['the help for a password', { mustChangePassword: true }, '/about/content/help-account', undefined, []],
    [
      'conditions while registering',
      { hasAcceptedGcu: false, notificationInformations },
      '/step2',
      undefined,
      ['notify'],
    ],
  ])('%s', (_name, changes, address, global, expected) => {
    expect(actions(changes, address, global)).toEqual(expected);
  });

  it('knows a break for ever', () => {
    const customer = { selfExclusionEndDate: '9999-12-31T00:00:00Z' } as Customer;
    expect(postLoginActions(customer, {}, '/', now)).toMatchObject([{ isDefinitive: true }]);
  });
});
