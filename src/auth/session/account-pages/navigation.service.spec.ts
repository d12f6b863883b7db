import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { WINDOW } from '../../../core/browser/window';
import { OperatorConfigurationToken } from '../../../core/configuration/tokens';
import { startSession } from '../testing/start-session';
import { NavigationService } from './navigation.service';

const HANDED_OVER = 'https://shop.example/#/?session=first-session&page=my-account';

describe('NavigationService', () => {
  const start = (features: string[]) => {
    const places: string[] = [];
    const location = { assign: (address: string) => places.push(address) };
    const { localStorage, sessionStorage, setInterval, clearInterval } = window;
    const page = { location, localStorage, sessionStorage, setInterval, clearInterval };
    const started = startSession({ provide: WINDOW, useValue: page });
    Object.assign(TestBed.inject(OperatorConfigurationToken), {
      operatorFeatures: features,
      quorvetConfiguration: { websiteAddress: 'https://shop.example' },
    });
    const navigation = TestBed.inject(NavigationService);
    vi.spyOn(TestBed.inject(Router), 'navigateByUrl').mockImplementation((url) => {
      places.push(url as string);
      return Promise.resolve(true);
    });
    return { ...started, navigation, places };
  };

  it.each([
    ['goToSignup', '/myaccount/registration', 'https://shop.example/fast-signup'],
    ['goToLostPassword', '/myaccount/lost-password', 'https://shop.example'],
    ['goToDeposit', '/myaccount/deposit', HANDED_OVER],
    ['goToWithdrawal', '/myaccount/withdrawal', HANDED_OVER],
    ['goToMyAccount', '/myaccount/informations', HANDED_OVER],
  ] as const)('%s leads to %s, or to the operator’s own website', (go, page, website) => {
    const here = start([]);
    here.navigation[go]();
    expect(here.places).toEqual([page]);
    TestBed.resetTestingModule();
    const elsewhere = start(['Quorvet']);
    elsewhere.logIn();
    elsewhere.navigation[go]();
    expect(elsewhere.places).toEqual([website]);
  });

  it('hands nobody over', () => {
    const { navigation, places } = start(['Quorvet']);
    navigation.goToDeposit();
    expect(places).toEqual([]);
  });
});
