/** What is fixed when the application is built. */
export interface BuildEnvironment {
  production: boolean;
  /** Runs inside the native phone shell. */
  natif: boolean;
  /** Runs on a self-service terminal. */
  kiosk: boolean;
  /** Build label. "pr" is a preview build. */
  version: string;
  /** A horse race counts as going live this long before its expected start. */
  delayInMinutesBeforeRaceWillGoLive: number;
}
