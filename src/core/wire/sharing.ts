/** Where a shared link was spread. The letters stand in the link. */
export const ShareUtm = { Facebook: 'F', Twitter: 'T', WhatsApp: 'W', Social: 'S' } as const;
export type ShareUtm = (typeof ShareUtm)[keyof typeof ShareUtm];

/** What kind of code a shared link holds. The digit stands in the link. */
export const ShareCodeType = { BetCode: 1, Referral: 2 } as const;
export type ShareCodeType = (typeof ShareCodeType)[keyof typeof ShareCodeType];
