import { BetCategoryType } from '../../core/wire/enumerations';
import type { Customization, MenuLink, OperatorConfiguration } from '../../core/wire/operator-configuration';

export type MenuAnchor = Extract<keyof Customization, `${string}-menu-links` | 'horseracing-menu-with-results-links'>;

/** The section that an address belongs to decides first, then what the operator mainly sells. */
export function menuAnchor(address: string, operator: OperatorConfiguration): MenuAnchor {
  const horses = operator.horseRacesResultsConfiguration?.horseRacesResults?.customerOnline
    ? 'horseracing-menu-with-results-links'
    : 'horseracing-menu-links';
  if (address.startsWith('/virtual')) return 'virtual-menu-links';
  if (address.startsWith('/horseracing')) return horses;
  if (address.startsWith('/draw-games')) return 'draw-games-menu-links';
  switch (operator.features.defaultBetCategory) {
    case BetCategoryType.HorseRacingMutualInternationalPool:
    case BetCategoryType.HorseRacingMutualOperatorPool:
      return horses;
    case BetCategoryType.VirtualFixedOdds:
      return 'virtual-menu-links';
    case BetCategoryType.DrawGame:
      return 'draw-games-menu-links';
    default:
      return 'sport-menu-links';
  }
}

/** The operator's shortcuts of a section, for a customer or for a visitor. */
export function menuLinks(
  customization: Customization | undefined,
  anchor: MenuAnchor,
  isCustomer: boolean,
): MenuLink[] {
  return (customization?.[anchor] ?? []).map((entry) => {
    const isPair = 'connected' in entry && 'notconnected' in entry && !!entry.connected && !!entry.notconnected;
    return isPair ? (isCustomer ? entry.connected : entry.notconnected) : (entry as MenuLink);
  });
}
