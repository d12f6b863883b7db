import type { Translations } from '../wire/locale-file';

/** The text of a key, or of the first of its fallbacks (separated by "|") that has one. */
export function findText(translations: Translations, key: string): string | undefined {
  let text: string | undefined = '';
  for (const part of key.split('|')) {
    if (part === '') break;
    text = translations[part];
    if (text) break;
  }
  return text;
}

export function missingText(key: string): string {
  return `TRANSLATION FOR ${key} NOT FOUND !!!!`;
}

/** The text of a key with its numbered placeholders filled. */
export function translateText(translations: Translations, key: string, values: readonly unknown[]): string {
  const text = findText(translations, key);
  if (text === undefined) return missingText(key);
  return values.reduce<string>((result, value, index) => result.replaceAll(`{${index}}`, () => asText(value)), text);
}

/** An absent value leaves its place empty: no customer reads "undefined". */
function asText(value: unknown): string {
  return value === null || value === undefined ? '' : String(value);
}
