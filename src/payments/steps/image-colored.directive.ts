import { Directive, ElementRef, inject } from '@angular/core';

/**
 * An operator's theme may colour what stands behind a picture. It does so once the picture is there. Pictures may come
 * later than this, and their event does not rise to the element around them: it is caught on its way down.
 */
@Directive({ selector: '[kqImageColoredHandler]' })
export class ImageColoredHandlerDirective {
  constructor() {
    const container = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const color = ({ target }: Event): void => {
      const image = target as HTMLElement;
      const name = image.getAttribute('color-class');
      if (name) image.parentElement?.classList.add(name);
    };
    container.addEventListener('load', color, { capture: true });
  }
}
