import type { OperatorConfiguration } from '../../../core/wire/operator-configuration';
import { hexColor } from './hex-color';
import { widgetControl } from './widget-control';

const ALL = 7;
const WITHOUT_TRACKER = 6;
const [soccer, tennis] = [101, 103];

it.each([
  { type: 'Betradar', sport: soccer, isLive: true, flags: ALL, icon: 'kq-stadium' },
  { type: 'Betradar', sport: soccer, isLive: true, flags: WITHOUT_TRACKER, icon: undefined },
  { type: 'Betradar', sport: soccer, isLive: false, flags: ALL, icon: undefined },
  { type: 'Betradar', sport: tennis, isLive: true, flags: ALL, icon: undefined },
  { type: 'Statscore', sport: tennis, isLive: true, flags: 0, icon: 'kq-stadium' },
  { type: 'Statscore2', sport: tennis, isLive: false, flags: 0, icon: 'kq-stats-widget' },
] as const)(
  '$type offers $icon: sport $sport, live $isLive, features $flags',
  ({ type, sport, isLive, flags, icon }) => {
    const configuration = (enabled: boolean) =>
      ({
        features: { betradarFeatures: flags },
        scoreWidgetConfiguration: { enabled, type },
      }) as unknown as OperatorConfiguration;
    expect(widgetControl(configuration(true), { entryPointId: sport }, isLive)?.icon).toBe(icon);
    expect(widgetControl(configuration(false), { entryPointId: sport }, isLive)).toBeNull();
  },
);

it.each(['rgb(0, 108, 167)', 'rgba(0, 108, 167, 0.5)'])('writes %s for the outside services', (color) => {
  expect(hexColor(color)).toBe('#006ca7');
});
