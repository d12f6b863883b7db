import type { BuildEnvironment } from './build-environment.type';

/** The build that runs on self-service terminals. */
export const buildEnvironment: BuildEnvironment = {
  production: true,
  natif: false,
  kiosk: true,
  version: '{BUILD_VERSION}',
  delayInMinutesBeforeRaceWillGoLive: 2,
};
