import type { Page } from '@playwright/test';
import { expectNoBarriers } from './support/barriers.ts';
import { expect, test } from './support/site.ts';

// The site's worker would fetch a blocked script behind the back of the test.
test.use({ build: 'kit', serviceWorkers: 'block' });

const running = (page: Page) =>
  page.evaluate(() => (globalThis as { runningMatchViews?: number }).runningMatchViews ?? 0);

for (const [type, script] of [
  ['Betradar', '**/widgetloader'],
  ['Statscore', '**/livescorepro/generator*'],
  ['Statscore2', '**/bundle/Embeder.js'],
] as const) {
  test(`${type}: a blocked script can be tried again, and never more than one widget runs @phone`, async ({ page }) => {
    await page.route(script, (route) => route.abort());
    await page.goto('/kit');
    const card = page.locator('kq-kit-score-widgets');
    await card.getByRole('button', { name: type, exact: true }).click();
    await expect(card.getByRole('button', { name: type, exact: true, pressed: true })).toBeVisible();
    const opener = card.getByRole('button', { name: 'Live match tracker' });
    await opener.click();
    await page.getByRole('dialog').getByRole('button', { name: 'Do not ask again' }).click();
    await expect(card.getByText('Not available for this match.')).toBeVisible();

    await page.unroute(script);
    for (const [language, closing] of [
      ['fr', 'Fermer'],
      ['en', 'Close'],
      ['fr', 'Fermer'],
    ] as const) {
      await card.getByRole('button', { name: /Live match tracker|Suivi/ }).click();
      const close = card.getByRole('button', { name: /Close|Fermer/ });
      await expect(close).toBeVisible();
      await expect.poll(() => running(page)).toBe(1);
      await page.getByRole('button', { name: language, exact: true }).click();
      await expect(card.getByRole('button', { name: closing })).toBeVisible();
      await expect(card.getByText(/ \d+ - \d+ /)).toHaveCount(1);
      expect(await running(page)).toBe(1);
      await expectNoBarriers(page, 'kq-kit-score-widgets');
      await close.click();
      await expect.poll(() => running(page)).toBe(0);
    }
  });
}
