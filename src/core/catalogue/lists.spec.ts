import { TestBed } from '@angular/core/testing';
import { BehaviorSubject } from 'rxjs';
import { AuthService } from '../account/auth-service';
import { frenchFormats, startCore } from '../testing/start-core';
import { I18nService } from '../translations/i18n.service';
import { EventCategoriesService } from './event-categories.service';
import { HorseRaceBetTypes } from './horse-race-bet-types';
import { InstantGamesService } from './instant-games.service';

const soccer = { id: 101, name: 'Soccer', parentEventCategoryId: 3 };
const england = { id: 11, name: 'England', subCategories: [{ id: 12, name: 'Premier Division', subCategories: [] }] };

describe('EventCategoriesService', () => {
  it('asks once for each list and language, also for views that listened to the change before the service did', () => {
    const server = startCore();
    const i18n = TestBed.inject(I18nService);
    const names: (string | undefined)[] = [];
    i18n.languageChanged$.subscribe(() => {
      for (let view = 0; view < 2; view++) {
        TestBed.inject(EventCategoriesService)
          .getEntryPoints()
          .subscribe(([first]) => names.push(first?.name));
      }
    });
    server.expectOne('/events/eventcategories/entrypoints').flush([soccer]);
    i18n.setLanguage('fr').subscribe();
    server.expectOne('/files/lf/localeresources/fr.json').flush({ translations: {}, formats: frenchFormats });
    server.expectOne('/events/eventcategories/entrypoints').flush([{ ...soccer, name: 'Football' }]);
    expect(names).toEqual(['Soccer', 'Soccer', 'Football', 'Football']);
  });

  it.each([
    [101, [11, 12], 'Premier Division', ['Soccer', 'England', 'Premier Division']],
    [101, [11, 99], undefined, ['Soccer', 'England']],
    [999, [11], 'England', undefined],
  ])('finds the categories on the way: %d, %j', (entryPointId, path, name, way) => {
    const server = startCore();
    const categories = TestBed.inject(EventCategoriesService);
    let foundName: unknown;
    let foundWay: unknown;
    categories.getEventCategoryName(entryPointId, path).subscribe((value) => (foundName = value));
    categories.getEventCategories(entryPointId, path).subscribe((all) => (foundWay = all.map((one) => one.name)));
    server.expectOne(`/events/eventcategories/${entryPointId}`).flush([england]);
    server.expectOne('/events/eventcategories/entrypoints').flush([soccer]);
    expect([foundName, foundWay]).toEqual([name, way]);
  });
});

describe('InstantGamesService', () => {
  it('asks anew for another customer, and gives the last list without a request', () => {
    const status$ = new BehaviorSubject<'connected' | 'disconnected'>('disconnected');
    const server = startCore({ providers: [{ provide: AuthService, useValue: { status$ } }] });
    const games = TestBed.inject(InstantGamesService);
    const requests = () => {
      games.getInstantGames().subscribe();
      games.getInstantGames().subscribe();
      return server.match('/events/instantgames').map((request) => request.flush([{ id: 1 }])).length;
    };
    expect(games.getInstantGamesFromCache()).toBeUndefined();
    expect([requests(), requests()]).toEqual([1, 0]);
    status$.next('connected');
    expect(games.getInstantGamesFromCache(), 'that of a visitor').toBeUndefined();
    expect([requests(), requests()]).toEqual([1, 0]);
    status$.next('disconnected');
    status$.next('connected');
    expect([requests(), requests()]).toEqual([1, 0]);
    expect(games.getInstantGamesFromCache()).toEqual([{ id: 1 }]);
  });
});

describe('HorseRaceBetTypes', () => {
  it('knows how many runners a selection takes, and whether their order counts', () => {
    const two = Object.entries(HorseRaceBetTypes).filter(([, type]) => type?.selectionNumber === 2);
    expect(two.filter(([, type]) => type?.isOrdered).map(([id]) => id)).toEqual(['5', '1023']);
    expect(HorseRaceBetTypes[11]?.selectionNumbersAvailable).toEqual([4, 5, 6]);
    expect(HorseRaceBetTypes[15]).toBeUndefined();
    expect(Object.values(HorseRaceBetTypes).every((type) => /^#[0-9a-f]{6}$/i.test(type!.color))).toBe(true);
  });
});
