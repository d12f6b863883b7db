/** How a language writes numbers, money and dates. Patterns are Unicode LDML patterns. */
export interface LocaleFormats {
  /** Seven names, Sunday first, separated by ",". */
  dayResources: string;
  shortDayResources: string;
  /** Twelve names, January first, separated by ",". */
  monthResources: string;
  decimalSeparator: string;
  thousandSeparator: string;
  numberFormat: string;
  /** "¤" marks the place of the currency's symbol. */
  currencyFormat: string;
  dateFormat: string;
  longDateFormat: string;
  textDateFormat: string;
  shortTextDateFormat: string;
  shortDateFormat: string;
  monthDateFormat: string;
  timeFormat: string;
  longTimeFormat: string;
  /** Set by the application: the symbol stands before the amount. */
  currencyAsPrefix?: boolean;
}

export type Translations = Record<string, string>;

/** The operator's file of one language. */
export interface LocaleFile {
  translations: Translations;
  formats: LocaleFormats;
}
