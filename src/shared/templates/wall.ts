/**
 * Style of an element that holds what operators write. Their own style decides where that stands and how large it is,
 * and cannot reach this: nothing shows or takes a click outside. The margin leaves room for the ring of the focus.
 */
export const WALL = `@layer components {
  :host { display: flow-root; clip-path: inset(-0.5rem); }
  :host:empty { display: none; }
}`;

const OUTSIDE_WALLS = ':not(:is(kq-anchor, kq-content, kq-slider, kq-text-with-bg-and-button) *)';

const STAYS_IN_PLACE = `
  position: relative !important; inset: auto !important; z-index: auto !important; grid-area: auto !important;
  margin: 0 !important; max-inline-size: 100% !important; clip-path: inset(-0.5rem) !important;
  transform: none !important; translate: none !important; rotate: none !important; scale: none !important;
  zoom: 1 !important; offset: none !important;`;

/**
 * The same for an operator's element that stands in no such place, in a popin for example. Its own style reaches it, so
 * it stays where it was put: in a layer, what is important wins over all that stands in none.
 */
export const OWN_WALL = `@layer components { :host${OUTSIDE_WALLS} {${STAYS_IN_PLACE}} }`;

/** For the slider, whose styles are not confined. */
export const SLIDER_WALL = `@layer components { kq-slider${OUTSIDE_WALLS} {${STAYS_IN_PLACE}} }`;
