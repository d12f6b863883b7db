import type { Page } from '@playwright/test';

/** Pages that differ only in what they are about have one name. */
const kindOf = (path: string): string =>
  path
    .split('?')[0]!
    .split('/')
    .map((part, place, parts) => (/\d/.test(part) || /^(content|em|ig)$/.test(parts[place - 1]!) ? '*' : part))
    .join('/');

/** What shows more of a page at a press. Prices only put something on the slip. */
const OPENERS =
  'main :is([aria-expanded=false], [aria-pressed=false]):not([class^=bet-type], [aria-disabled], :disabled, [inert] *)';

/** Goes from page to page as links do, without loading the site anew. */
export class Walk {
  readonly page: Page;
  private underWay = 0;
  private readonly opened = new Set<string>();

  constructor(page: Page) {
    this.page = page;
    page.on('request', () => this.underWay++);
    page.on('requestfinished', () => this.underWay--);
    page.on('requestfailed', () => this.underWay--);
  }

  async to(path: string): Promise<void> {
    await this.page.evaluate((to) => {
      if (to === location.pathname) return;
      history.pushState(null, '', to);
      dispatchEvent(new PopStateEvent('popstate'));
    }, path);
    await this.page.waitForFunction(() => (history.state as { navigationId?: number } | null)?.navigationId);
    await this.settle();
  }

  /** Waits until everything that was asked for is there and drawn. */
  async settle(): Promise<void> {
    for (let quiet = 0; quiet < 3; quiet = this.underWay > 0 ? 0 : quiet + 1)
      await this.page.evaluate(() => new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve, 30))));
  }

  /** Opens the pages, and one of each kind that links lead to from there, as long as they stay in the first one's section. */
  async *through(paths: readonly string[]): AsyncGenerator<string> {
    const section = /^\/[^/]+\//.exec(`${paths[0]}/`)![0];
    const queue = [...paths];
    const kinds = new Set(queue.map(kindOf));
    for (const path of queue) {
      await this.to(path);
      yield path;
      const links = await this.page
        .locator(`a[href^="${section}"]`)
        .evaluateAll((all) => all.map((one) => one.getAttribute('href')!));
      // The last of a list has the most time left.
      for (const link of links.reverse()) {
        if (kinds.has(kindOf(link))) continue;
        kinds.add(kindOf(link));
        queue.push(link);
      }
    }
  }

  /** Opens the menus, lists and tabs of the page, one of each kind that was not opened before. */
  async *openings(): AsyncGenerator<string> {
    const openers = this.page.locator(OPENERS).filter({ visible: true });
    for (;;) {
      const kinds = await openers.evaluateAll((all) =>
        all.map((one) => {
          let view: Element = one;
          while (!view.localName.startsWith('kq-')) view = view.parentElement!;
          return `${view.localName} ${one.className}`;
        }),
      );
      const next = kinds.findIndex((kind) => !this.opened.has(kind));
      if (next < 0) return;
      this.opened.add(kinds[next]!);
      await openers.nth(next).click();
      await this.settle();
      yield kinds[next]!;
      await this.page.keyboard.press('Escape');
      // What closes is an opener again, and would be taken for the next one.
      await this.settle();
    }
  }
}
