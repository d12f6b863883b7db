import { hasFlag } from '../has-flag';
import { BetradarFeatures } from '../wire/configuration-enumerations';
import type { OperatorConfiguration } from '../wire/operator-configuration';

type OutsideData = Pick<OperatorConfiguration, 'features' | 'headerCustomization'>;

/** Whether the operator offers an outside page of live scores. */
export function hasLiveScore(configuration: OutsideData): boolean {
  return (
    hasFlag(configuration.features.betradarFeatures, BetradarFeatures.LiveScore) &&
    !!configuration.headerCustomization?.liveScoreUrl
  );
}

/** Whether the operator offers an outside page of statistics. */
export function hasStatistics(configuration: OutsideData): boolean {
  return (
    hasFlag(configuration.features.betradarFeatures, BetradarFeatures.Statistic) &&
    !!configuration.headerCustomization?.statisticUrl
  );
}
