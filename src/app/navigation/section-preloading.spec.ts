import { TestBed } from '@angular/core/testing';
import type { Route } from '@angular/router';
import { NEVER, of, throwError } from 'rxjs';
import { AppStateService } from '../../core/browser/app-state.service';
import { Timers } from '../../core/browser/timers';
import { WINDOW } from '../../core/browser/window';
import { startCore } from '../../core/testing/start-core';
import { BetCategoryType } from '../../core/wire/enumerations';
import { SectionPreloading } from './section-preloading';

const section = (...betCategories: BetCategoryType[]): Route => ({
  path: 'section',
  loadChildren: () => [],
  data: { betCategories },
});
const sold = section(BetCategoryType.DrawGame);

describe('SectionPreloading', () => {
  it.each<[string, Route, { isReady?: boolean; saveData?: boolean }, boolean]>([
    ['a section for sale', sold, {}, true],
    ['its first page', { path: '', loadComponent: () => SectionPreloading }, {}, true],
    ['another of its pages', { path: 'results', loadComponent: () => SectionPreloading }, {}, false],
    ['a section that is not sold', section(BetCategoryType.InstantGame), {}, false],
    ['a section, before the first page stands', sold, { isReady: false }, false],
    ['a section, where somebody saves data', sold, { saveData: true }, false],
  ])('%s', (_, route, { isReady = true, saveData = false }, isFetched) => {
    startCore({
      operator: { betCategories: [BetCategoryType.DrawGame] },
      providers: [
        { provide: AppStateService, useValue: { isReady$: isReady ? of(true) : NEVER } },
        { provide: Timers, useValue: { after: () => of(undefined) } },
        { provide: WINDOW, useValue: { navigator: { connection: { saveData } } } },
      ],
    });
    const load = vi.fn(() => throwError(() => new Error('gone with a release')));
    const fail = vi.fn();
    TestBed.inject(SectionPreloading).preload(route, load).subscribe({ error: fail });
    expect(load).toHaveBeenCalledTimes(isFetched ? 1 : 0);
    expect(fail).not.toHaveBeenCalled();
  });
});
