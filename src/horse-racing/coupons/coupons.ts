/** Documents to print, one for each day. The folder is that of their server, the type that of the report. */
export const COUPONS = {
  Odds: { title: 'ABOUT.ODDS_COUPONS', folder: 'programs', days: [-1, 0, 1] },
  Results: { title: 'ABOUT.RESULTS_COUPONS', folder: 'results', days: [-1, -2, -3] },
} as const;
export type CouponType = keyof typeof COUPONS;
