import type { BuildEnvironment } from './build-environment.type';

/** The browser build. The other variants replace this file. */
export const buildEnvironment: BuildEnvironment = {
  production: true,
  natif: false,
  kiosk: false,
  version: '{BUILD_VERSION}',
  delayInMinutesBeforeRaceWillGoLive: 2,
};
