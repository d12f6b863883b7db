import type { Page } from '@playwright/test';

/** What the platform itself tells the customer who is logged in on the page. */
export function ownRecord(page: Page): <T>(path: string) => Promise<T> {
  let authorization = '';
  page.on('request', (request) => (authorization = request.headers()['authorization'] ?? authorization));
  return async <T>(path: string) => {
    const answer = await page.request.get(`/platform/customer/${path}`, { headers: { authorization } });
    if (!answer.ok()) throw new Error(`${path}: ${answer.status()}`);
    return (await answer.json()) as T;
  };
}
