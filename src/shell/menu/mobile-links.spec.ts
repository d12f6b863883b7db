import type { OperatorConfiguration } from '../../core/wire/operator-configuration';
import { menuAnchor, menuLinks } from './mobile-links';

describe('the bottom menu', () => {
  it.each([
    ['/virtual/category/8005', 'SportsFixedOdds', false, 'virtual-menu-links'],
    ['/horseracing-about', 'SportsFixedOdds', false, 'horseracing-menu-links'],
    ['/horseracing/race', 'SportsFixedOdds', true, 'horseracing-menu-with-results-links'],
    ['/draw-games', 'SportsFixedOdds', false, 'draw-games-menu-links'],
    ['/about/faq', 'HorseRacingMutualOperatorPool', true, 'horseracing-menu-with-results-links'],
    ['/myaccount', 'VirtualFixedOdds', false, 'virtual-menu-links'],
    ['/myaccount', 'DrawGame', false, 'draw-games-menu-links'],
    ['/instant-games', 'InstantGame', false, 'sport-menu-links'],
  ])('%s for an operator of %s (results: %s) shows %s', (address, defaultBetCategory, customerOnline, anchor) => {
    const operator = {
      features: { defaultBetCategory },
      horseRacesResultsConfiguration: { horseRacesResults: { customerOnline } },
    } as unknown as OperatorConfiguration;
    expect(menuAnchor(address, operator)).toBe(anchor);
  });

  it('shows what the operator has written, whatever else in the list is broken', () => {
    const own = { iconUrl: 'own', text: { en: 'Own' }, action: {} };
    const links = [null, { connected: own }, { iconUrl: 'bare' }, {}, { connected: own, notconnected: null }, own];
    const shown = (isCustomer: boolean) =>
      menuLinks({ 'sport-menu-links': links as never }, 'sport-menu-links', isCustomer).map(({ iconUrl }) => iconUrl);
    expect(shown(true)).toEqual(['own', 'bare', 'own', 'own']);
    expect(shown(false)).toEqual(['bare', 'own']);
  });

  it('takes the alternative that fits the customer; half a pair stays as it is', () => {
    const link = (iconUrl: string) => ({ iconUrl, text: {}, action: {} });
    const half = { ...link('half'), connected: link('c') };
    const links = { 'sport-menu-links': [{ connected: link('a'), notconnected: link('b') }, half as never] };
    expect(menuLinks(links, 'sport-menu-links', true).map(({ iconUrl }) => iconUrl)).toEqual(['a', 'half']);
    expect(menuLinks(links, 'sport-menu-links', false).map(({ iconUrl }) => iconUrl)).toEqual(['b', 'half']);
    expect(menuLinks({}, 'sport-menu-links', false)).toEqual([]);
  });
});
