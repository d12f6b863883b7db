import type { Page } from '@playwright/test';

/**
 * Texts that run out of the page, out of what clips them, or into each other, words that are broken, hints that are
 * longer than their field, and a page that scrolls sideways. Those that end in dots, and rows that the finger pulls, are
 * meant to be so.
 */
export function misplacedTexts(page: Page): Promise<string[]> {
  return page.evaluate(() => {
    const width = document.documentElement.clientWidth;
    const found = new Set<string>();
    if (document.documentElement.scrollWidth > width) found.add('the page scrolls sideways');

    const isSpoken = (element: Element): boolean => !!element.closest('.cdk-visually-hidden, [inert], .skip');
    const stays = (element: Element): boolean => {
      for (let one: Element | null = element; one; one = one.parentElement)
        if (/fixed|sticky/.test(getComputedStyle(one).position)) return false;
      return true;
    };
    const clipOf = (element: Element): Element | undefined => {
      let one: Element | null = element;
      while (one && getComputedStyle(one).overflow === 'visible') one = one.parentElement;
      return one && one !== document.body && one !== document.documentElement ? one : undefined;
    };

    const placed: { name: string; box: DOMRect }[] = [];
    for (const root of document.querySelectorAll('header:not(main *), main')) {
      const texts = document.createTreeWalker(root, NodeFilter.SHOW_TEXT);
      for (let node = texts.nextNode(); node; node = texts.nextNode()) {
        const element = node.parentElement!;
        const name = node.textContent!.trim();
        const isDrawn = element.checkVisibility({ visibilityProperty: true, contentVisibilityAuto: true });
        if (!name || isSpoken(element) || !isDrawn) continue;
        const range = document.createRange();
        range.selectNodeContents(node);
        const boxes = [...range.getClientRects()];
        if (/^\p{L}+$/u.test(name) && boxes.some(({ top }) => top > boxes[0]!.bottom - 2)) found.add(`broken: ${name}`);
        const clip = clipOf(element);
        const style = clip && getComputedStyle(clip);
        if (style && (/auto|scroll/.test(style.overflowX) || style.textOverflow === 'ellipsis')) continue;
        // For screen readers alone.
        if (clip && clip.clientWidth < 2) continue;
        const edge = clip?.getBoundingClientRect() ?? new DOMRect(0, -1e6, width, 2e6);
        for (const box of boxes) {
          // A long group of prices ends where it is cut off.
          if (box.width < 2 || box.bottom > edge.bottom + 1) continue;
          if (box.right > edge.right + 1 || box.left < edge.left - 1) found.add(`cut: ${name}`);
          if (stays(element)) placed.push({ name, box });
        }
      }
    }
    for (const field of document.querySelectorAll<HTMLInputElement>('input:placeholder-shown')) {
      const { fontFamily, fontSize, fontWeight, fontStretch, opacity } = getComputedStyle(field, '::placeholder');
      if (!field.placeholder.trim() || !field.checkVisibility({ visibilityProperty: true }) || opacity === '0')
        continue;
      const hint = document.body.appendChild(document.createElement('span'));
      hint.textContent = field.placeholder;
      Object.assign(hint.style, {
        fontFamily,
        fontSize,
        fontWeight,
        fontStretch,
        position: 'absolute',
        whiteSpace: 'pre',
      });
      const { paddingLeft, paddingRight } = getComputedStyle(field);
      const room = field.clientWidth - parseFloat(paddingLeft) - parseFloat(paddingRight);
      if (hint.getBoundingClientRect().width > room + 1) found.add(`cut: ${field.placeholder}`);
      hint.remove();
    }
    placed.sort((one, other) => one.box.top - other.box.top);
    placed.forEach(({ name, box }, index) => {
      for (const other of placed.slice(index + 1)) {
        if (other.box.top > box.bottom) break;
        const wide = Math.min(box.right, other.box.right) - Math.max(box.left, other.box.left);
        const high = Math.min(box.bottom, other.box.bottom) - other.box.top;
        if (wide > 2 && high > Math.min(box.height, other.box.height) / 2) found.add(`over: ${name} / ${other.name}`);
      }
    });
    return [...found];
  });
}
