import { TestBed } from '@angular/core/testing';
import { LocalStorageService } from '../storage/local-storage.service';
import { startCore } from '../testing/start-core';
import { type PrivacyConsent, PrivacyService } from './privacy.service';

const KEY = 'jwt_privacyConfiguration';
const allowed = { consents: { analytics: true } };

describe('PrivacyService', () => {
  beforeEach(() => {
    localStorage.clear();
    vi.useFakeTimers({ now: new Date(2026, 7, 31, 12) });
  });
  afterEach(() => vi.useRealTimers());

  // Six months back from 31 August there is no 31 February: the limit is 3 March.
  it.each([
    ['nothing is stored', undefined, null],
    ['the answer is young enough', { ...allowed, date: new Date(2026, 2, 3, 12, 0, 1).toString() }, true],
    ['the answer lies at the limit', { ...allowed, date: new Date(2026, 2, 3, 12).toString() }, null],
    ['the answer has no date', allowed, null],
  ])('where the operator asks and %s', (_case, stored, expected) => {
    startCore({ operator: { privacyConfiguration: {} } });
    const storage = TestBed.inject(LocalStorageService);
    if (stored) storage.setItem(KEY, stored);
    const privacy = TestBed.inject(PrivacyService);
    privacy.initializePrivacyConfiguration();
    const seen: (PrivacyConsent | null)[] = [];
    privacy.privacyConfiguration$?.subscribe((consent) => seen.push(consent));
    expect(seen.map((consent) => consent?.consents.analytics ?? null)).toEqual([expected]);
    expect(storage.getItem(KEY)).toEqual(expected ? stored : undefined);

    privacy.setPrivacyConfiguration({ consents: { analytics: false } });
    expect(seen.at(-1)?.consents.analytics).toBe(false);
    expect(storage.getItem<PrivacyConsent>(KEY)?.date).toBe(new Date().toString());
  });

  it('allows analytics where the operator asks nobody, and stores nothing', () => {
    startCore();
    const privacy = TestBed.inject(PrivacyService);
    privacy.initializePrivacyConfiguration();
    let consent: PrivacyConsent | null = null;
    privacy.privacyConfiguration$?.subscribe((value) => (consent = value));
    expect(consent).toEqual(allowed);
    expect(localStorage.getItem(KEY)).toBeNull();
  });
});
