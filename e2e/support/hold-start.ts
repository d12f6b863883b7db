import type { Page } from '@playwright/test';
import { expect } from './site.ts';

/** The server leaves a page that takes too long to the browser, and its first one does on a busy machine. */
export async function waitForServerPage({ request }: Page, path: string): Promise<void> {
  const isRendered = async () => (await (await request.get(path)).text()).includes(' ngh=');
  await expect.poll(isRendered, { timeout: 60_000 }).toBe(true);
}

/** Opens a page as the server sends it. Slow phones show it for seconds: the application starts with a call of the answer. */
export async function openBeforeStart(page: Page, path: string): Promise<() => void> {
  await waitForServerPage(page, path);
  let start = (): void => undefined;
  const started = new Promise<void>((resolve) => (start = resolve));
  await page.route('**/*.js', async (route) => {
    await started;
    await route.continue();
  });
  await page.goto(path, { waitUntil: 'commit' });
  return start;
}
