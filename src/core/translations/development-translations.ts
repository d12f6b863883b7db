import type { Translations } from '../wire/locale-file';

/** Texts that are not in the operators' files yet, by language. Production builds ignore them. */
export const developmentTranslations: Readonly<Record<string, Translations>> = {};
