import { CustomOddsTabType, EventTabType } from '../../../core/wire/enumerations';
import { boostLinks } from './boost-links';

const onlineConfiguration = {
  displayCustomOddsTabOnHome: true,
  customOddsTypeTabOnHome: CustomOddsTabType.Automatic,
  customerLoginMaximumDuration: 90,
  warnOnDataConsumption: false,
};
const tabs = [{ type: EventTabType.OddsBoost, text: '' }];

it.each([
  { panel: 'highlights', tabs, links: ['manual-odds-boosts'] },
  { panel: 'highlights', tabs: [], links: ['manual-odds-boosts', 'odds-boosts'] },
  { panel: 'highlights', tabs: undefined, links: [] },
  { panel: 'sport', tabs, links: ['odds-boosts', 'manual-odds-boosts'] },
] as const)('the panel "$panel" leads to the boosts $links', ({ panel, tabs, links }) => {
  const shown = boostLinks({ automatic: true, manual: true }, panel, { onlineConfiguration }, tabs);
  expect(shown.map(({ link }) => link)).toEqual(links.map((name) => `/sports/${name}`));
  expect(boostLinks({ automatic: false, manual: false }, panel, { onlineConfiguration }, tabs)).toEqual([]);
});
