import { confineCss } from './confine-css';
import { nextHostName } from './host-name';

/** On a style in the head: the attribute of the element that it is for. */
const FOR = 'data-for';

/**
 * Gives an element a style sheet for itself and what it holds.
 * At once, so that nothing shows without its style: a browser finds it as the element's last child. A page from a server
 * is shown while it still arrives, so there the style comes before all elements, in the head.
 * @param css written against "[host]"
 */
export function injectScopedStyle(css: string | undefined, document: Document, host: Element, isServer: boolean): void {
  if (!isServer && takeStyleOfServer(css, document, host)) return;
  if (!css) return;
  const name = nextHostName(document, isServer);
  host.setAttribute(name, '');
  const style = document.createElement('style');
  style.type = 'text/css';
  style.textContent = confineCss(css, name);
  if (isServer) style.setAttribute(FOR, name);
  (isServer ? document.head : host).appendChild(style);
}

/** Whether the server's style goes on. One that has become another goes, as the element's other contents do. */
function takeStyleOfServer(css: string | undefined, document: Document, host: Element): boolean {
  const name = host.getAttributeNames().find((one) => one.startsWith('_kqcontent-ssr'));
  const style = name && document.querySelector(`style[${FOR}="${name}"]`);
  if (!style) return false;
  if (css && style.textContent === confineCss(css, name)) return true;
  host.removeAttribute(name);
  style.remove();
  return false;
}
