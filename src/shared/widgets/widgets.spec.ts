import { inputBinding, type Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { I18nService } from '../../core/translations/i18n.service';
import { frenchFormats, startCore } from '../../core/testing/start-core';
import { ClockComponent } from './clock/clock.component';
import { CurrencyComponent } from './currency/currency.component';
import { EventCategoriesComponent } from './event-categories/event-categories.component';
import { betTypePicture } from './horse-race-selection/bet-type-picture';
import { HorseRacingSelectionComponent } from './horse-race-selection/horse-race-selection.component';

describe('small displays', () => {
  const show = (view: Type<unknown>, values: Record<string, unknown> = {}) =>
    TestBed.createComponent(view, {
      bindings: Object.entries(values).map(([name, value]) => inputBinding(name, () => value)),
    });
  const textOf = (element: unknown): string => (element as HTMLElement).textContent.replace(/\s+/g, ' ').trim();

  const categories = ['Premier Division', 'England', 'Soccer'];
  it.each<[Type<unknown>, Record<string, unknown>, string]>([
    [CurrencyComponent, { value: 999_999_999.99 }, '€999,999,999.99'],
    [CurrencyComponent, { value: 1_000_000_000 }, '€> 1 billion'],
    [CurrencyComponent, { value: 2_500_000_000 }, '€> 2 billions'],
    [CurrencyComponent, { value: -5_000_000_000 }, '-€5,000,000,000.00'],
    [EventCategoriesComponent, { categories }, 'Soccer - England - Premier Division'],
    [EventCategoriesComponent, { categories, showOnlyLast: '' }, 'Premier Division'],
    [HorseRacingSelectionComponent, { baseList: [3, 7, 12], associatedList: [] }, '3-7-12'],
    [HorseRacingSelectionComponent, { baseList: [3, 7, 12], associatedList: [1, 5] }, '3-7-12 / 1-5'],
    [HorseRacingSelectionComponent, { baseList: [], associatedList: [4] }, '/ 4'],
  ])('%o with %o shows %s', async (view, values, text) => {
    startCore({ translations: { 'CURRENCY.BILLION': 'billion', 'CURRENCY.BILLIONS': 'billions' } });
    const fixture = show(view, values);
    await fixture.whenStable();
    expect(textOf(fixture.nativeElement)).toBe(text);
  });

  it('the sign of the currency moves with the language', async () => {
    startCore();
    const fixture = show(CurrencyComponent, { value: 1234.5 });
    await fixture.whenStable();
    expect(textOf(fixture.nativeElement)).toBe('€1,234.50');
    const i18n = TestBed.inject(I18nService);
    i18n.use('fr', { translations: {}, formats: frenchFormats });
    document.cookie = 'cus_language=fr';
    i18n.init();
    await fixture.whenStable();
    expect(textOf(fixture.nativeElement)).toBe('1.234,50€');
  });

  it.each([
    [14, true, null, '/assets/images/horse-racing/bettype-14-booster.svg'],
    [14, false, null, '/assets/images/horse-racing/bettype-14.svg'],
    [14, true, 'https://cdn.example/v1.2/quinte.svg', 'https://cdn.example/v1.2/quinte-booster.svg'],
  ])('bet type %s, boosted: %s, own picture: %s', (betTypeId, booster, iconUrl, address) => {
    expect(betTypePicture(betTypeId, booster, iconUrl)).toBe(address);
  });

  describe('the clock', () => {
    beforeEach(() => vi.useFakeTimers({ now: new Date(2026, 4, 1, 9, 5, 6) }));
    afterEach(() => vi.useRealTimers());

    it('shows nothing during the first second, then the time of the device', async () => {
      startCore();
      const fixture = show(ClockComponent);
      await vi.advanceTimersByTimeAsync(900);
      fixture.detectChanges();
      expect(textOf(fixture.nativeElement)).toBe('');
      await vi.advanceTimersByTimeAsync(100);
      fixture.detectChanges();
      expect(textOf(fixture.nativeElement)).toBe('09:05:07');
    });
  });
});
