import { DOCUMENT, inject } from '@angular/core';
import { defer, first, from, retry } from 'rxjs';
import { Timers } from '../../core/browser/timers';
import font from '../../styles/icons/icons.woff2' with { loader: 'file' };

const LONGEST_WAIT = 60_000;

/**
 * Browsers ask only once for the font of a style sheet. If this request is lost, all icons would be missing for as long
 * as the page is open. Terminals may start before their style sheet is there: then it names no font yet.
 */
export function keepIcons(): void {
  const { defaultView, fonts } = inject(DOCUMENT);
  const timers = inject(Timers);
  const loadAgain = defer(() => new defaultView!.FontFace('icons', `url(${font})`).load()).pipe(
    retry({ delay: (_, tries) => timers.after(Math.min(1000 * 2 ** tries, LONGEST_WAIT)) }),
  );
  from(fonts.load('1em icons', '\ue000'))
    .pipe(first(([face]) => !!face))
    .subscribe({ error: () => loadAgain.subscribe((face) => fonts.add(face)) });
}
