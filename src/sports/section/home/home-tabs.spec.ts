import { CustomOddsTabType, type EventTabType } from '../../../core/wire/enumerations';
import type { OperatorConfiguration } from '../../../core/wire/operator-configuration';
import { offeredTabs } from './home-tabs';

const { Automatic, Manual } = CustomOddsTabType;
const both = { automatic: true, manual: true };
const types = ['manualodds', 'live', 'upcoming', 'oddsboost', 'something'] as EventTabType[];

it.each([
  { name: 'automatic boosts', kind: Automatic, offers: ['live', 'upcoming', 'oddsboost'] },
  { name: 'the operator’s own boosts', kind: Manual, offers: ['manualodds', 'live', 'upcoming'] },
  { name: 'boosts that do not exist', kind: Automatic, exist: { automatic: false, manual: true } },
  { name: 'boosts without the feature', kind: Manual, features: ['OddsBoost'] },
  { name: 'no tab for boosts', kind: Manual, display: false },
  { name: 'a terminal', kind: Automatic, isKiosk: true },
])('the start page of $name has its tabs in the operator’s order', (given) => {
  const { kind, exist = both, features = ['OddsBoost', 'ManualOdds'], display = true, isKiosk = false } = given;
  const operator = {
    operatorFeatures: features,
    onlineConfiguration: { displayCustomOddsTabOnHome: display, customOddsTypeTabOnHome: kind },
    customization: { 'sports-homepage': { eventTabs: types.map((type) => ({ type, text: type })) } },
  } as unknown as OperatorConfiguration;
  expect(offeredTabs(operator, isKiosk, exist).map(({ type }) => type)).toEqual(given.offers ?? ['live', 'upcoming']);
});
