import { CustomOddsTabType, EventTabType } from '../../../core/wire/enumerations';
import type { HomeEventTab, OperatorConfiguration } from '../../../core/wire/operator-configuration';

export interface ExistingBoosts {
  automatic: boolean;
  manual: boolean;
}

/** The tabs that the start page offers now, in the operator's order. A terminal sells no boosts. */
export function offeredTabs(
  { customization, onlineConfiguration, operatorFeatures }: OperatorConfiguration,
  isKiosk: boolean,
  exist: ExistingBoosts,
): HomeEventTab[] {
  const kind = onlineConfiguration?.displayCustomOddsTabOnHome ? onlineConfiguration.customOddsTypeTabOnHome : null;
  const offered: Partial<Record<EventTabType, boolean>> = {
    [EventTabType.Upcoming]: true,
    [EventTabType.Live]: true,
    [EventTabType.OddsBoost]:
      !isKiosk && kind === CustomOddsTabType.Automatic && !!operatorFeatures?.includes('OddsBoost') && exist.automatic,
    [EventTabType.ManualOdds]:
      !isKiosk && kind === CustomOddsTabType.Manual && !!operatorFeatures?.includes('ManualOdds') && exist.manual,
  };
  return (customization?.['sports-homepage']?.eventTabs ?? []).filter(({ type }) => offered[type]);
}
