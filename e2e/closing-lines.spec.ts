import { expect, test } from './support/site.ts';

test.use({ build: 'kit' });

// The example draws start an hour after the page was opened.
for (const [name, pass] of [
  ['while the page is open', 'runFor'],
  ['while the device sleeps', 'fastForward'],
] as const) {
  test(`a draw closes on the slip at its start and says so, ${name}`, async ({ page }) => {
    await page.clock.install();
    await page.goto('/kit/slip/draw');
    const draws = page.locator('kq-draw-games-bet-line');
    await expect(draws).toHaveCount(2);
    await page.clock[pass](58 * 60_000);
    await expect(draws.first()).toBeVisible();
    await expect(draws.getByText('Too late')).toHaveCount(0);
    await page.clock[pass](3 * 60_000);
    await expect(draws.getByText('Too late')).toHaveCount(2);
    await expect(page.getByRole('button', { name: 'Remove unavailable picks' })).toBeVisible();
    await expect(page.getByRole('button', { name: 'Place bet' })).toHaveCount(0);
  });
}
