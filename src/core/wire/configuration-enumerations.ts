import { numericEnumeration, type ValueOf } from './numeric-enumeration.ts';

/** Whose front-end of the platform this is. This application runs as Customer, or as Kiosk on a terminal. */
export const Scope = numericEnumeration({
  Admin: 0,
  Agent: 1,
  Customer: 2,
  Affiliate: 3,
  Viewer: 4,
  Kiosk: 5,
});
export type Scope = ValueOf<typeof Scope>;

/** How odds are written. */
export const OddsFormat = {
  Decimal: 'Decimal',
  Fractional: 'Fractional',
  Moneyline: 'Moneyline',
} as const;
export type OddsFormat = (typeof OddsFormat)[keyof typeof OddsFormat];

/** Bit flags of the outside match data that the operator shows. */
export const BetradarFeatures = numericEnumeration({
  None: 0,
  LiveTracker: 1,
  LiveScore: 2,
  Statistic: 4,
});
export type BetradarFeatures = ValueOf<typeof BetradarFeatures>;

/** Which outside score widget the sports views host. */
export const ScoreWidgetType = {
  Statscore: 'Statscore',
  Statscore2: 'Statscore2',
  Betradar: 'Betradar',
} as const;
export type ScoreWidgetType = (typeof ScoreWidgetType)[keyof typeof ScoreWidgetType];

/** The ticket checker is offered unless Disabled. */
export const TicketStateCheckerMode = numericEnumeration({
  Disabled: 0,
  Short: 1,
  Full: 2,
});
export type TicketStateCheckerMode = ValueOf<typeof TicketStateCheckerMode>;

/** A switch of the horse-racing features. */
export const FeatureMode = numericEnumeration({
  Disabled: 0,
  Enabled: 1,
});
export type FeatureMode = ValueOf<typeof FeatureMode>;

/** Whether the shops are shown on a map. */
export const PointsOfSaleMode = numericEnumeration({
  WithMap: 0,
  WithoutMap: 1,
});
export type PointsOfSaleMode = ValueOf<typeof PointsOfSaleMode>;

/** Entry points of the virtual numbers games. */
export const NumbersGameEntryPoint = numericEnumeration({
  Keno: 8022,
  LuckyLoot: 8023,
  SpinAndWin: 8025,
});
export type NumbersGameEntryPoint = ValueOf<typeof NumbersGameEntryPoint>;

/** Names of events on the broadcasting service, which carries free-form names as well. */
export const BroadcastEvent = {
  BetPlaced: 'BetPlaced',
  ShowOddsPreviewer: 'ShowOddsPreviewer',
  HideOddsPreviewer: 'HideOddsPreviewer',
  EventSelected: 'EventSelected',
  EventBetTypeSelected: 'EventBetTypeSelected',
  SelectionItemAdded: 'SelectionItemAdded',
  SelectionItemRemoved: 'SelectionItemRemoved',
  SelectionReset: 'SelectionReset',
  SelectionChanged: 'SelectionChanged',
  ComputeOddsForDesignation: 'ComputeOddsForDesignation',
  OverlayStateChange: 'OverlayStateChange',
  SendPrintRequest: 'SendPrintRequest',
  PrintRequestEnded: 'PrintRequestEnded',
  BetSelected: 'BetSelected',
} as const;
export type BroadcastEvent = (typeof BroadcastEvent)[keyof typeof BroadcastEvent];

/** Switchable features that an operator's feature list may hold. */
export const OperatorFeature = {
  BetHistory: 'BetHistory',
  BetCode: 'BetCode',
  OddsBoost: 'OddsBoost',
  Cashout: 'Cashout',
  Rebet: 'Rebet',
  Deposit: 'Deposit',
  Withdrawal: 'Withdrawal',
  HorseRacing: 'HorseRacing',
  LeftoverBalance: 'LeftoverBalance',
  Loyalty: 'Loyalty',
  CashManagement: 'CashManagement',
  Referral: 'Referral',
  BetSlipModeMultiple: 'BetSlipModeMultiple',
  BetSlipModeSystem: 'BetSlipModeSystem',
  Risk: 'Risk',
  Affiliate: 'Affiliate',
  TopWinBets: 'TopWinBets',
  BetsDistribution: 'BetsDistribution',
  InstantGames: 'InstantGames',
  Privacy: 'Privacy',
  RegulationBettingConnector: 'RegulationBettingConnector',
  Firewall: 'Firewall',
  Compliance: 'Compliance',
  Marketing: 'Marketing',
  Viewer: 'Viewer',
  CRM: 'CRM',
  Retail: 'Retail',
  Kiosk: 'Kiosk',
  Online: 'Online',
  DirectMessage: 'DirectMessage',
  Quorvet: 'Quorvet',
  KYC: 'KYC',
  Blacklist: 'Blacklist',
  ResponsibleGambling: 'ResponsibleGambling',
  CustomerLimits: 'CustomerLimits',
  MFA: 'MFA',
  CustomerVoucher: 'CustomerVoucher',
  AutoPaymentLimiter: 'AutoPaymentLimiter',
  ManualOdds: 'ManualOdds',
} as const;
export type OperatorFeature = (typeof OperatorFeature)[keyof typeof OperatorFeature];

/** The `code` in the error body of a failed payment operation. */
export const PaymentErrorCode = numericEnumeration({
  Other: 0,
  ProviderNotConfigured: 1,
  CustomerNotFound: 2,
  RequiredStateNotFulfill: 3,
  LimitExceeded: 4,
  WrongNumberOfDecimals: 5,
  ProviderOffline: 6,
  ExternalReferenceAlreadyUsed: 7,
  WrongType: 8,
  NullRequest: 9,
  InsufficientBalance: 10,
  CannotDoWithdraw: 11,
  Unavailable: 12,
  PaymentBankVerificationNumberNotValid: 13,
  PaymentAccountNotValid: 14,
  PaymentAccountNotFound: 15,
  PaymentAccountOffline: 16,
  RequiredPaymentMethodNotFulfill: 17,
  Ambiguous: 18,
  InvalidNumber: 19,
  InvalidCode: 20,
  InsufficientAmount: 21,
  MissingInformations: 22,
  CannotUseDifferentAcount: 23,
  CustomerNameNotMatch: 24,
  CustomerInformationNotMatch: 25,
  CustomerIsBlacklisted: 26,
  InvalidCustomerBankAccount: 27,
  WrongOperationStatus: 28,
  ProviderNotImplemented: 29,
  InternalErrorDuringDepositValidation: 30,
  ForwardedForNotAvailable: 31,
  CouldNotParseIp: 32,
  UnauthorizedIp: 33,
  OperationNotFound: 34,
  OperationIsAlreadyInFinalState: 35,
  UnknownOperationStatus: 36,
  AmountConflict: 37,
  StatusConflict: 38,
  WrongConfiguration: 39,
  InvalidAuthentication: 40,
  NotificationIsNotValid: 41,
  ConfirmationMissingOTP: 42,
  ConfirmationWrongType: 43,
  OperationAlreadyInitiated: 44,
  OperationHasSameStatus: 45,
  AmountNull: 46,
  WithdrawDeactivated: 47,
  DepositDeactivated: 48,
  CustomerDepositsNotAllowed: 49,
  CustomerWithdrawalsNotAllowed: 50,
  CustomerAuthenticationFailed: 51,
  ConfirmationMissingToken: 52,
  DepositCountAboveAuthorizedLimits: 53,
  DepositAmountAboveAuthorizedLimits: 54,
  WithdrawCountAboveAuthorizedLimits: 55,
  WithdrawAmountAboveAuthorizedLimits: 56,
});
export type PaymentErrorCode = ValueOf<typeof PaymentErrorCode>;

/** Cookie keys and header names of an affiliate's visitor. */
export const AffiliateKey = { AKey: 'AKey', ASession: 'ASession', ABacklink: 'ABacklink' } as const;
