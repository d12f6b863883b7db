import { inject, Injectable } from '@angular/core';
import { BehaviorSubject, type Observable } from 'rxjs';
import { OperatorConfigurationToken } from '../configuration/tokens';
import { addMonthsToDate } from '../dates/dates';
import { STORED } from '../storage/stored-values';
import { StoredValues } from '../storage/stored-values.service';

/** The visitor's answer to the cookie banner. */
export interface PrivacyConsent {
  consents: { analytics: boolean };
  /** When the answer was given, in the platform's default text form of a local date-time. */
  date?: string;
}

const MONTHS_VALID = 6;

/** Keeps the answer for six months and publishes it; null as long as there is none. */
@Injectable({ providedIn: 'root' })
export class PrivacyService {
  private readonly operator = inject(OperatorConfigurationToken);
  private readonly values = inject(StoredValues);
  private consent?: BehaviorSubject<PrivacyConsent | null>;

  /** Absent until the start-up has reached it. */
  privacyConfiguration$?: Observable<PrivacyConsent | null>;

  initializePrivacyConfiguration(): void {
    const asks = !!this.operator.privacyConfiguration;
    const stored = this.values.get(STORED.privacyConsent) ?? null;
    this.consent = new BehaviorSubject<PrivacyConsent | null>(asks ? stored : { consents: { analytics: true } });
    this.privacyConfiguration$ = this.consent.asObservable();
    if (asks && stored) this.resetPrivacyConfiguration();
  }

  setPrivacyConfiguration(consent: PrivacyConsent): void {
    consent.date = new Date().toString();
    this.values.set(STORED.privacyConsent, consent);
    this.consent?.next(consent);
  }

  /** Forgets an answer that is older than six months or has no date. */
  resetPrivacyConfiguration(): void {
    const given = Date.parse(this.consent?.value?.date ?? '');
    const limit = addMonthsToDate(new Date(), -MONTHS_VALID).getTime();
    if (given > limit) return;
    this.values.remove(STORED.privacyConsent);
    this.consent?.next(null);
  }
}
