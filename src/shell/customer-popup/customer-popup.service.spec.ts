import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { MessageService } from '../../core/popins/message.service';
import { PrivacyService } from '../../core/privacy/privacy.service';
import { LocalStorageService } from '../../core/storage/local-storage.service';
import { startCore } from '../../core/testing/start-core';
import { QuietMoment } from '../../shared/popins/quiet-moment.service';
import { CustomerPopupService } from './customer-popup.service';

const address = '/customer/operatordata/customer-popup';
const template = { type: 'raw', inputs: { html: 'News' } };

describe('the customer popup', () => {
  beforeEach(() => localStorage.clear());

  it('is shown with the time of showing stored, which the next request carries', async () => {
    const http = startCore({ providers: [{ provide: QuietMoment, useValue: { next: () => of(0) } }] });
    const shown = firstValueFrom(TestBed.inject(MessageService).component$);
    TestBed.inject(CustomerPopupService).displayPopup();
    http.expectOne(address).flush(template);
    expect((await shown).props).toEqual({ template });

    const stored = TestBed.inject(LocalStorageService).getItem<string>('popup')!;
    expect(Date.now() - Date.parse(stored)).toBeLessThan(5000);
    TestBed.inject(CustomerPopupService).displayPopup();
    http.expectOne(`${address}?startDate=${stored}`);
  });

  it('is asked for when the cookie banner no longer lies over it', () => {
    const http = startCore({ operator: { privacyConfiguration: {} } });
    const privacy = TestBed.inject(PrivacyService);
    privacy.initializePrivacyConfiguration();
    TestBed.inject(CustomerPopupService).displayPopup();
    http.expectNone(address);
    privacy.setPrivacyConfiguration({ consents: { analytics: false } });
    http.expectOne(address);
  });

  it.each([
    ['an empty answer', (http: ReturnType<typeof startCore>) => http.expectOne(address).flush(null)],
    [
      'a failure',
      (http: ReturnType<typeof startCore>) =>
        http.expectOne(address).flush(null, { status: 500, statusText: 'Server Error' }),
    ],
  ])('shows and stores nothing after %s', async (_, answer) => {
    const http = startCore({ providers: [{ provide: QuietMoment, useValue: { next: () => of(0) } }] });
    const shown = vi.fn();
    TestBed.inject(MessageService).component$.subscribe(shown);
    TestBed.inject(CustomerPopupService).displayPopup();
    answer(http);
    await import('./template-popin.component');
    await new Promise((resolve) => setTimeout(resolve));
    expect(shown).not.toHaveBeenCalled();
    expect(localStorage.getItem('popup')).toBeNull();
  });
});
