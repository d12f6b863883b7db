/**
 * Style of an element that holds what operators write. Their own style decides where that stands and how large it is,
 * and cannot reach this: nothing shows or takes a click outside. The margin leaves room for the ring of the focus.
 */
export const WALL = `@layer components {
  :host { display: flow-root; clip-path: inset(-0.5rem); }
  :host:empty { display: none; }
}`;
