import { expect, type Locator, type Page } from '@playwright/test';
import { isNarrow } from './log-in.ts';

export const slipOf = (page: Page): Locator => page.locator('kq-bet-slip');

/** Puts a price of each of the given matches on the slip. Matches whose prices are locked do not count. */
export async function pick(page: Page, part: 'Live' | 'Upcoming', ...matches: number[]): Promise<void> {
  const open = page.locator('button[aria-pressed=false]:not([aria-disabled])');
  const region = page.getByRole('region', { name: part });
  const markets = region.getByRole('group').filter({ has: open });
  const chosen = region.locator('[aria-pressed=true]');
  await markets.first().waitFor();
  for (const match of matches) {
    const before = await chosen.count();
    await markets.nth(match).locator(open).first().click();
    await expect(chosen).toHaveCount(before + 1);
  }
}

/** On phones the slip waits behind its round button. */
export async function openSlip(page: Page): Promise<void> {
  if (isNarrow(page)) await page.locator('kq-bet-slip-icon').getByRole('button').click();
}

/** Prices move all the time: whoever takes any of them can place a bet at every moment. */
export async function acceptAnyOdds(page: Page): Promise<void> {
  await slipOf(page).getByRole('switch', { name: 'Accept any change of odds' }).click();
}
