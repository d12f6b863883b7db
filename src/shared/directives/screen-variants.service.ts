import { type EmbeddedViewRef, Injectable } from '@angular/core';

export type VariantRange = 'up-to' | 'above';

/**
 * What the server has rendered for some screens only. Just before the page is sent, its elements are marked for the
 * media queries of styles/screen-variants.css: earlier, what is still loading would be missed.
 */
@Injectable({ providedIn: 'root' })
export class ScreenVariants {
  private readonly variants: { view: EmbeddedViewRef<unknown>; range: VariantRange; size: string }[] = [];

  add(view: EmbeddedViewRef<unknown>, range: VariantRange, size: string): void {
    this.variants.push({ view, range, size });
  }

  mark(): void {
    for (const { view, range, size } of this.variants) {
      for (const node of view.rootNodes as Node[]) {
        if (isElement(node)) node.setAttribute(`data-${range}`, size);
      }
    }
  }
}

function isElement(node: Node): node is Element {
  return node.nodeType === ELEMENT;
}

/** `Node.ELEMENT_NODE`, which is no global on the server. */
const ELEMENT = 1;
