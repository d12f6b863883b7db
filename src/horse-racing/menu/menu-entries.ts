import { FeatureMode } from '../../core/wire/configuration-enumerations';
import type { OperatorConfiguration } from '../../core/wire/operator-configuration';

export interface MenuEntry {
  text: string;
  icon: string;
  link: string;
}

/** The pages that the operator offers, in the order of the menu. */
export function menuEntries(operator: OperatorConfiguration): MenuEntry[] {
  const hasResults = operator.horseRacesResultsConfiguration?.horseRacesResults?.customerOnline;
  const hasCoupons = operator.features.horseRacingFeatures?.couponMode === FeatureMode.Enabled;
  return [
    { text: 'MENU.HORSERACING.NEXT_RACES', icon: 'kq-horse-head', link: '/horseracing' },
    { text: 'MENU.HORSERACING.FRANCE', icon: 'kqhr-horseracing-pmu', link: '/horseracing/meetings' },
    ...(hasResults ? [{ text: 'MENU.HORSERACING.RESULTS', icon: 'kq-result', link: '/horseracing/results' }] : []),
    ...(hasCoupons ? [{ text: 'MENU.HORSERACING.PROGRAM', icon: 'kq-result', link: '/horseracing/program' }] : []),
    { text: 'MENU.HORSERACING.HOWTOBET', icon: 'kq-help', link: '/horseracing/about' },
  ];
}
