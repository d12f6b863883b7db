import type { Page } from '@playwright/test';
import type { EventOnWire } from '../src/core/wire/catalogue.ts';
import { nextDraw } from './support/draws.ts';
import { latestOf } from './support/live-matches.ts';
import { logIn } from './support/log-in.ts';
import { misplacedTexts } from './support/misplaced.ts';
import { type Controls, expect, test } from './support/site.ts';

const WIDTHS = [320, 390, 768, 1024, 1280, 1440];
const LONG = { homeTeamName: 'Independência Araçuva', awayTeamName: 'Tourmaline Handball' };
const SOCCER = 101;
const BASKETBALL = 102;

/** Gives a match the longest names that there are and nine periods. */
async function makeLong(control: Controls, { id, entryPointId: sport }: EventOnWire): Promise<void> {
  const scores = [1, 2, 3, 4, 5, 6, 7, 8, 9].map((period) => ({
    type: `Period${period}`,
    homeTeamScore: '0',
    awayTeamScore: '1',
  }));
  await control.changeEvent(id, { ...LONG, ...(sport === SOCCER ? {} : { scores }) });
}

async function expectInPlace(page: Page, path: string, widths: readonly number[]): Promise<void> {
  await page.goto(path);
  await page.waitForLoadState('networkidle');
  for (const width of widths) {
    await page.setViewportSize({ width, height: 3000 });
    await expect.poll(() => misplacedTexts(page), `${path} at ${width} pixels`).toEqual([]);
  }
}

test('texts stand whole and beside each other at every width', async ({ page, control }) => {
  test.slow();
  const matches = await latestOf(page, control, SOCCER, BASKETBALL);
  for (const match of matches) await makeLong(control, match);
  await control.changeCustomer('demo', { balance: 12345.67 });
  await page.goto('/sports');
  await logIn(page);
  await expect(page.getByRole('banner').getByRole('button', { name: 'Deposit' }).first()).toBeVisible();
  for (const path of [
    '/sports',
    '/sports/live',
    ...matches.map(({ id }) => `/sports/live/event/${id}`),
    '/sports/search/real',
    '/about/content/legal-notice',
  ])
    await expectInPlace(page, path, WIDTHS);
});

test('hints, games and race cards have their room, in the words of both operators', async ({ page, control }) => {
  test.slow();
  const digits = await nextDraw(page, control, 'Coral Bay, midday');
  await expectInPlace(page, '/instant-games/roulette', [320, 390, 1024]);
  await expectInPlace(page, '/instant-games/rondivo', [320, 390]);
  await expectInPlace(page, '/virtual/category/8025', [320, 768]);
  await expectInPlace(page, `/draw-games/${digits.id}`, [320, 1280]);
  await control.chooseOperator('bc');
  await expectInPlace(page, '/sports', [320, 1024]);
  await expectInPlace(page, '/horseracing/quinte', [320, 768, 1024]);
  await expectInPlace(page, '/horseracing/results', [320]);
});
