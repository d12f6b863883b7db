import { TestBed } from '@angular/core/testing';
import { UrlConfiguration } from '../configuration/url-configuration';
import { LocalStorageService } from '../storage/local-storage.service';
import { startCore } from '../testing/start-core';
import { ThemeSwitcherService } from './theme-switcher.service';

describe('ThemeSwitcherService', () => {
  afterEach(() => localStorage.clear());

  it.each([
    { selector: false, stored: 'nt', loaded: 'bc' },
    { selector: true, stored: undefined, loaded: 'lf' },
    { selector: true, stored: 'nt', loaded: 'nt' },
  ])('with the selector $selector and $stored stored, loads $loaded', ({ selector, stored, loaded }) => {
    startCore({ operator: { commercialCode: 'bc' } });
    TestBed.inject(UrlConfiguration).showThemesSelector = selector;
    const storage = TestBed.inject(LocalStorageService);
    const themes = TestBed.inject(ThemeSwitcherService);
    themes.loadStyle('al');
    if (stored) storage.setItem('theme-key', stored);
    else storage.removeItem('theme-key');
    themes.init();
    const links = document.querySelectorAll('#operator-theme');
    expect([...links].map((link) => link.getAttribute('href'))).toEqual([`./media/${loaded}.css`]);
    expect(storage.getItem('theme-key')).toBe(loaded);
  });
});
