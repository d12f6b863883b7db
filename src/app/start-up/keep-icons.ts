import { DOCUMENT, inject } from '@angular/core';
import { defer, from, retry } from 'rxjs';
import { Timers } from '../../core/browser/timers';
import font from '../../styles/icons/icons.woff2' with { loader: 'file' };

/**
 * Browsers ask only once for the font of a style sheet. If this request is lost, all icons would be missing for as long
 * as the page is open: the font is loaded again, with longer and longer waits.
 */
export function keepIcons(): void {
  const { defaultView, fonts } = inject(DOCUMENT);
  const timers = inject(Timers);
  const loadAgain = defer(() => new defaultView!.FontFace('icons', `url(${font})`).load()).pipe(
    retry({ delay: (_, tries) => timers.after(1000 * 2 ** tries) }),
  );
  from(fonts.load('1em icons', '\ue000')).subscribe({ error: () => loadAgain.subscribe((face) => fonts.add(face)) });
}
