import { type KycQuestion, remainingDays, showsKycBanner, showsKycModal } from './kyc-rules';

describe('the notices of the identity check', () => {
  const question = (changes: Partial<KycQuestion>): KycQuestion => ({
    state: 'None',
    forced: false,
    address: '/sports',
    dismissed: undefined,
    ...changes,
  });

  it.each<[Partial<KycQuestion>, boolean, boolean]>([
    [{}, true, true],
    [{ dismissed: 'None' }, true, false],
    [{ state: 'Rejected', dismissed: 'WaitingForCustomer' }, true, true],
    [{ state: 'Verified' }, true, false],
    [{ state: 'Verified', dismissed: 'Verified' }, false, false],
    [{ state: 'ToBeVerified' }, false, false],
    [{ state: 'ToBeVerified', forced: true }, true, false],
    [{ address: '/myaccount/registration/step2' }, false, false],
    [{ address: '/myaccount/registration/step2', forced: true }, true, true],
  ])('%o: banner %s, dialog %s', (changes, banner, modal) => {
    expect(showsKycBanner(question(changes))).toBe(banner);
    expect(showsKycModal(question(changes))).toBe(modal);
  });

  it.each([
    [10, 30, 20],
    [40, 30, -10],
    [27.5, undefined, 3],
    [27.5, null, 3],
    [30.5, 30, 0],
  ])('%d days after the registration, of %s: %d are left', (elapsed, days, left) => {
    const registration = '2026-01-01T00:00:00Z';
    expect(remainingDays(registration, Date.parse(registration) + elapsed * 86_400_000, days)).toBe(left);
  });
});
