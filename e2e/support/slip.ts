import type { Locator, Page } from '@playwright/test';
import { isNarrow } from './log-in.ts';

export const slipOf = (page: Page): Locator => page.locator('kq-bet-slip');

/** Puts the first price of each of the given rows on the slip. */
export async function pick(page: Page, part: 'Live' | 'Upcoming', ...rows: number[]): Promise<void> {
  const prices = page.getByRole('region', { name: part }).getByRole('group');
  for (const row of rows) {
    const price = prices.nth(row).getByRole('button').first();
    await price.click();
    await price.and(page.locator('[aria-pressed=true]')).waitFor();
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
