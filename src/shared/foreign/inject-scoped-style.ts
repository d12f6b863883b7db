import { confineCss } from './confine-css';
import { nextHostName } from './host-name';

/**
 * Gives an element a style sheet for itself and what it holds, as its last child.
 * At once, so that it is part of a page from a server and nothing shows without its style.
 * @param css written against "[host]"
 */
export function injectScopedStyle(css: string | undefined, document: Document, host: Element, isServer: boolean): void {
  if (!css || (!isServer && hasStyleOfServer(css, host))) return;
  const name = nextHostName(document, isServer);
  host.setAttribute(name, '');
  const style = document.createElement('style');
  style.type = 'text/css';
  style.textContent = confineCss(css, name);
  host.appendChild(style);
}

function hasStyleOfServer(css: string, host: Element): boolean {
  const name = host.getAttributeNames().find((one) => one.startsWith('_kqcontent-ssr'));
  const style = host.lastElementChild;
  return !!name && style?.localName === 'style' && style.textContent === confineCss(css, name);
}
