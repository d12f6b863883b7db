import type {
  FeatureMode,
  OddsFormat,
  OperatorFeature,
  PointsOfSaleMode,
  ScoreWidgetType,
  TicketStateCheckerMode,
} from './configuration-enumerations.ts';
import type { BetCategoryType, CustomOddsTabType, EventTabType } from './enumerations.ts';

export interface Tax {
  /** Absent: all categories. */
  betCategory?: BetCategoryType;
  threshold: number;
  rate: number;
  inverse: boolean;
  thresholdParticipateToTax: boolean;
  showTaxDetail: boolean;
}

export interface PaymentTax extends Tax {
  isOnNetGain: boolean;
}

/** An entry of a mobile menu: opens an address or a dialog. */
export interface MenuLink {
  iconUrl: string;
  /** Label by language code. */
  text: Record<string, string>;
  action: { url?: string; dialog?: string };
}

/** A menu entry, or a pair of which the first serves a customer who is logged in. */
export type MenuLinkEntry = MenuLink | { connected: MenuLink; notconnected: MenuLink };

/** An operator's own link in the footer: a text, or for an outside address also a picture. */
export interface FooterLink {
  link: string;
  translationKey?: string;
  imageUrl?: string;
  cssClassName?: string;
  /** Its place among the others; absent or 0 puts it last. */
  order?: number;
}

/** A way to reach the operator. */
export interface Contact {
  /** The name of an icon with `useFont`, else the address of a picture. */
  iconUrl: string;
  useFont: boolean;
  link?: string;
  /** Translation key of the label; `text` is the label where there is none. */
  key?: string;
  text?: string;
  subText?: string;
}

/** A list that the start page of the sports offers. */
export interface HomeEventTab {
  type: EventTabType;
  /** Translation key. */
  text: string;
  /** The name of an icon without its "kq-". */
  icon?: string;
}

/** A round button of the start page on small screens. */
export interface HomeShortcutLink {
  /** The end of a translation key after "NAV.", or the label itself. */
  text: string;
  /** The name of an icon without its "kq-". */
  iconUrl: string;
  action: { url: string };
}

export interface Customization {
  'header-menu-order'?: Record<string, number>;
  'sports-homepage'?: {
    eventTabs?: HomeEventTab[];
    topMatchsOrder?: number | string;
    topInstantGamesOrder?: number | string;
    shortcutsLinks?: HomeShortcutLink[];
  };
  footer?: { general?: FooterLink[] };
  'sport-menu-links'?: MenuLinkEntry[];
  'virtual-menu-links'?: MenuLinkEntry[];
  'draw-games-menu-links'?: MenuLinkEntry[];
  'horseracing-menu-links'?: MenuLinkEntry[];
  'horseracing-menu-with-results-links'?: MenuLinkEntry[];
  'sport-filters-links'?: { entryPointId: number | string }[];
}

export interface QuorvetConfiguration {
  websiteAddress: string;
  rabbitMQFrontServerUrl: string;
  rabbitMQFrontUsername: string;
  rabbitMQFrontPassword: string;
  rabbitMQFrontExchange: string;
  rabbitMQFrontQueueFormat: string;
}

export interface TelemetryConfiguration {
  facebook?: { trackingId: string };
  google?: { trackingId: string };
  exoclick?: { trackingId: string };
  eskimi?: { trackingId: string };
  e2?: {
    serverUrl: string;
    universalKey: string;
    retargetingName: string;
    registrationCompleteKey: string;
    firstTimeDepositKey: string;
  };
  sportRadar?: { clientId: string };
  clarity?: { clientId: string };
}

/**
 * What one operator offers. One build serves many operators: everything that differs between them stands here.
 * An operator leaves out what it does not use. Only what the start-up itself reads is always there.
 */
export interface OperatorConfiguration {
  /** Two letters, in every address of the operator's files; also the theme's code. */
  commercialCode: string;
  /** The operator's folder in the storage of pictures. */
  key: string;
  name: string;
  betCategories: BetCategoryType[];
  operatorFeatures?: (OperatorFeature | 'Partner')[];
  features: {
    defaultBetCategory: BetCategoryType;
    /** Union of `BetradarFeatures` flags. */
    betradarFeatures?: number;
    ticketStateCheckerMode?: TicketStateCheckerMode;
    pointsOfSaleMode?: PointsOfSaleMode;
    horseRacingFeatures?: { couponMode?: FeatureMode; streamingMode?: FeatureMode; horseRacesCardMode?: FeatureMode };
  };
  localization: { languages: string[]; defaultLanguage: string };
  odds: { formats: OddsFormat[]; defaultFormat: OddsFormat };
  currency: { symbol: string; numberOfDecimals: number };
  customization?: Customization;
  timeZone?: string;
  timezoneOffset?: number;
  bettingConfiguration?: { maximalOddsWithDecimals: number };
  global?: {
    customerUrl: string;
    referralActive: boolean;
    minRefereesNumber: number;
    freeBetRefereeBonusAmount: number;
    mininumBalanceBeforeAlert: number;
    sportFixedOddsAcceptOddChangeAvailable: boolean;
    predefinedStakes?: {
      sportsFixedOddsPredefinedStakes?: number[];
      virtualFixedOddsPredefinedStakes?: number[];
      drawGameFixedOddsPredefinedStakes?: number[];
    };
  };
  freeBetsConfiguration?: {
    betCategoryTypes?: BetCategoryType[];
    minimalAmount: number;
    maximalAmount: number;
    maximumPayout: number;
    minimalOdds: number;
    maximalOdds: number;
    applyTax: boolean;
    mustUseAllBalance: boolean;
  };
  multipleBonus?: { minimumOdds: number; maxPayout: number; bonus?: { linesNumber: number; coefficient: number }[] };
  bettingTaxes?: Tax[];
  paymentTaxes?: PaymentTax[];
  cashoutConfiguration?: { betTypesPerEntryPoints?: Record<string, number[]> };
  betCodeConfiguration?: { isQrCodeEnabled: boolean; isBetCodeCheckerEnabled: boolean };
  scoreWidgetConfiguration?: {
    enabled: boolean;
    type: ScoreWidgetType;
    configuration?: {
      token?: string;
      subscriptionId?: string;
      liveConfig?: unknown;
      preEventConfig?: unknown;
      liveMatchTrackerAllowedEntryPoints?: number[];
    };
  };
  headerCustomization?: { liveScoreUrl?: string; statisticUrl?: string };
  onlineConfiguration?: {
    warnOnDataConsumption: boolean;
    customerLoginMaximumDuration: number;
    displayCustomOddsTabOnHome: boolean;
    customOddsTypeTabOnHome: CustomOddsTabType;
  };
  horseRacingConfiguration?: { horseRacingCouponPmupUrl: string; customStakeActive: boolean };
  horseRacesResultsConfiguration?: { horseRacesResults?: { customerOnline: boolean; daysOfResults: number } };
  virtualConfiguration?: { delayBeforeVirtualEventIsGoingLive: number };
  instantGamesConfiguration?: { insaGamesAssetsPath: string; insaGamesScriptsPath: string; insaGamesClientId: string };
  knowYourCustomerConfiguration?: {
    customerAccessLimitationConfiguration?: {
      minimumAgeRequired: number;
      numberOfDaysBeforeAutomaticRejection: number;
      blockDeposit: boolean;
    };
    documentTypesConfiguration?: DocumentTypeConfiguration[];
    maximumFileSizeInMb: number;
  };
  responsibleGamblingConfiguration?: {
    minimumBetLimitationAmount: number;
    maximumBetLimitationAmount: number;
    minimumDepositLimitationAmount: number;
    maximumDepositLimitationAmount: number;
    depositLimitationActive: boolean;
    /** Ready-made limits by the name of their profile. Names begin with a small letter or a capital, here and below. */
    customerCategoriesConfiguration?: Record<string, LimitationProfile>;
  };
  quorvetConfiguration?: QuorvetConfiguration;
  notificationsConfiguration?: { enabled: boolean; serverPublicKey: string };
  privacyConfiguration?: { consents?: { analytics: boolean } };
  complianceConfiguration?: { displayClock: boolean };
  telemetryConfiguration?: TelemetryConfiguration;
  contentsConfiguration?: { hasPromotions: boolean; hasApk: boolean; hasIos: boolean; hasDreamBook?: boolean };
  resourcesConfiguration?: { hasPointsOfSales: boolean; pointOfSalesCategories?: number[] };
  contacts?: Contact[];
  /** Sections that the header marks as new. */
  hasNew?: string[];
  hasRetail?: boolean;
}

export interface LimitationProfile {
  depositLimitationAmount?: number;
  /** By the name of the category. */
  betCategoriesConfiguration?: Record<string, { betLimitationActive: boolean; betLimitationAmount: number }>;
}

/** The operator's search-engine data of one section. */
export interface SearchEngineData {
  title: string;
  description?: string;
  keywords?: string;
}

/** What customers prove with one of several documents. */
export interface DocumentTypeConfiguration {
  type: string;
  isRequired: boolean;
  documentsConfiguration: DocumentConfiguration[];
}

export interface DocumentConfiguration {
  name: string;
  /** It has two sides, each a file of its own. */
  rectoVerso: boolean;
  /** MIME types. */
  formats: string[];
}
