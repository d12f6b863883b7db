import createSanitizer, { type DOMPurify, type WindowLike } from 'dompurify';
import { judgeAttribute } from './markup-rules';

export interface Sanitizer {
  purifier: DOMPurify;
  document: Document;
}

/** Reads foreign markup with the parser of this window. */
export function makeSanitizer(window: WindowLike): Sanitizer {
  const purifier = createSanitizer(window);
  purifier.addHook('uponSanitizeAttribute', judgeAttribute);
  return { purifier, document: window.document! };
}
