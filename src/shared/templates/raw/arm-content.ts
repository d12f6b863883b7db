import { preventDefault } from '../../../core/browser/prevent-default';

/** What operators' markup can do only in a browser: pictures that colour their frame, links to popins for the keyboard. */
export function armContent(content: Element): void {
  for (const image of content.querySelectorAll<HTMLImageElement>('img[delayed-bgcolor]')) {
    const colourFrame = (): void =>
      image.parentElement?.style.setProperty('--bgcolor', image.getAttribute('delayed-bgcolor'));
    if (image.complete && image.naturalWidth) colourFrame();
    else image.addEventListener('load', colourFrame, { once: true });
  }
  for (const popin of content.querySelectorAll<HTMLElement>('kq-popin')) {
    if (popin.querySelector('a[href], button')) continue;
    popin.tabIndex = 0;
    popin.role = 'button';
    popin.addEventListener('keydown', (event) => {
      if (event.key !== 'Enter' && event.key !== ' ') return;
      preventDefault(event);
      popin.click();
    });
  }
}
