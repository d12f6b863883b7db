import type { BuildEnvironment } from './build-environment.type';

/** The browser build with all of the framework’s checks. */
export const buildEnvironment: BuildEnvironment = {
  production: false,
  natif: false,
  kiosk: false,
  version: '{BUILD_VERSION}',
  delayInMinutesBeforeRaceWillGoLive: 2,
};
