import type { BuildEnvironment } from './build-environment.type';

/** The build that runs inside the native phone shell. */
export const buildEnvironment: BuildEnvironment = {
  production: true,
  natif: true,
  kiosk: false,
  version: '{BUILD_VERSION}',
  delayInMinutesBeforeRaceWillGoLive: 2,
};
