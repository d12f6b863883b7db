import { registerLocaleData } from '@angular/common';
import type { LocaleFormats } from '../wire/locale-file';

/**
 * The framework keeps one table of locales for the whole process, and a server renders for several operators:
 * each language is registered under the operator too.
 */
export function localeId(language: string, commercialCode: string): string {
  return `${language}-${commercialCode}`.toLowerCase();
}

/** Tells the framework's formatters how a language writes numbers and dates. Registering again replaces. */
export function registerLocale(id: string, formats: LocaleFormats): void {
  const periods = ['AM', 'PM'];
  const days = formats.dayResources.split(',');
  const shortDays = formats.shortDayResources.split(',');
  const months = formats.monthResources.split(',');
  const none = undefined;
  const data = [
    id,
    [periods, periods, periods],
    none,
    [none, days, days, shortDays],
    none,
    [none, shortNamesOf(months), months],
    none,
    none,
    MONDAY,
    none,
    none,
    none,
    none,
    [formats.decimalSeparator, formats.thousandSeparator, ';', '%', '+', '-', 'E', '×', '‰', '∞', 'NaN', ':'],
    [formats.numberFormat, '#,##0%', formats.currencyFormat, '#E0'],
  ];
  registerLocaleData(data, id);
}

/** Names of months as they stand where there is little room. */
export function shortNamesOf(months: readonly string[]): string[] {
  return months.map((name) => (name.length > 5 ? name.slice(0, 3) : name));
}

const MONDAY = 1;
