import type { Page } from '@playwright/test';
import { expect } from './site.ts';

/** Opens a page as the server sends it. The application starts when the answer is called: on slow phones that takes seconds. */
export async function openBeforeStart(page: Page, path: string): Promise<() => void> {
  // The server leaves a page that takes too long to the browser, and its first one does on a busy machine.
  const isRendered = async () => (await (await page.request.get(path)).text()).includes('<h1');
  await expect.poll(isRendered, { timeout: 60_000 }).toBe(true);
  let start = (): void => undefined;
  const started = new Promise<void>((resolve) => (start = resolve));
  await page.route('**/*.js', async (route) => {
    await started;
    await route.continue();
  });
  await page.goto(path, { waitUntil: 'commit' });
  return start;
}
