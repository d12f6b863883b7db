/** The addresses of the platform's services. Every address ends with "/", and paths are joined to it as they are. */
export interface UrlConfigurationFile {
  apiBaseUrl: string;
  apiEventsBaseUrl: string;
  apiBettingBaseUrl: string;
  apiAuthenticationBaseUrl: string;
  apiPaymentProviderBaseUrl: string;
  apiProxyBaseUrl: string;
  liveApiBaseUrl: string;
  assetsPath: string;
  staticAssetsPath: string;
  flagsBaseUrl: string;
  virtualTeamsFlagsBaseUrl: string;
  /** The picture of boosts for which the operator has chosen none. */
  oddsBoostDefaultBackgroundUrl?: string;
  /** Only the value true offers the theme selector. */
  showThemesSelector?: boolean;
  appVersion: string;
  instrumentationKey?: string;
  /** Addresses of services outside the platform. One that is empty or absent is never asked. */
  outside?: OutsideAddresses;
}

export interface OutsideAddresses {
  /** Where the native shell reads whether a newer application exists. */
  updateStorage?: string;
  recaptchaScript?: string;
  /** Pages that a form under this captcha has to name. */
  recaptchaPrivacyPolicy?: string;
  recaptchaTerms?: string;
  turnstileScript?: string;
  /** Where a customer sends a shared code to friends; without a "/" at the end. */
  socialNetworks?: { facebook?: string; whatsapp?: string; twitter?: string };
  /** Where maps get their tiles, with {z}, {x} and {y} in the address, and whom they name for them. */
  map?: { tiles?: string; attribution?: string };
  /** Where the scripts of live matches stand; each address ends with "/". */
  matchTracker?: string;
  liveScore?: string;
  liveScoreGroup?: string;
  /** Scripts of the analytics tags, by the tag's name in `telemetryConfiguration`. */
  tags?: Record<string, string>;
}

/** Settings of the native shell. */
export interface AppConfigurationFile {
  operatorKey: string;
}
