import { chromium, type Page } from '@playwright/test';
import { startSite } from '../../e2e/support/start-site.ts';
import { findChromium } from '../find-chromium.ts';
import { traceMainThread } from './main-thread.ts';

/**
 * What it costs to show 100 new prices among 1,000, each second, on a phone four times slower than this machine.
 * Plain script that changes the same texts and marks is the measure: the rest is the price of the site's own work.
 * Needs the build "kit": `npm run build kit`.
 */
const SLOWER = 4;
const SECONDS = 8;
const ROUNDS = 3;
const LIMITS = { 'times the plain script': 2, 'longest task (ms)': 50, 'layouts a second': 1 };

type MovePrices = (byHand: boolean, second: number) => void;

const site = await startSite('kit');
const browser = await chromium.launch({ executablePath: findChromium() });
let failed = false;
try {
  const page = await browser.newPage({ viewport: { width: 390, height: 844 }, isMobile: true, hasTouch: true });
  const devtools = await page.context().newCDPSession(page);
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWER });
  await page.goto(`${site.address}/kit/prices`, { waitUntil: 'networkidle' });
  await page.waitForFunction(() => 'movePrices' in window);
  await move(page, false, 3);
  await move(page, true, 3);

  const used = { site: 0, plain: 0 };
  const longest: number[] = [];
  const layouts: number[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    used.plain += (await traceMainThread(browser, page, () => move(page, true, SECONDS))).busy;
    const measured = await traceMainThread(browser, page, () => move(page, false, SECONDS));
    used.site += measured.busy;
    longest.push(...measured.longest);
    layouts.push(...measured.layouts);
  }
  const each = (milliseconds: number) => `${(milliseconds / ROUNDS / SECONDS).toFixed(1)} ms a second`;
  console.log(`site ${each(used.site)}, plain script ${each(used.plain)}`);
  report('times the plain script', used.site / used.plain);
  report('longest task (ms)', median(longest));
  report('layouts a second', median(layouts));
} finally {
  await browser.close();
  await site.stop();
}
process.exit(failed ? 1 : 0);

async function move(page: Page, byHand: boolean, seconds: number): Promise<void> {
  for (let second = 0; second < seconds; second++) {
    await page.evaluate(
      ([byHand, second]) => {
        performance.mark('prices');
        (window as unknown as { movePrices: MovePrices }).movePrices(byHand, second);
      },
      [byHand, second] as const,
    );
    await page.waitForTimeout(1000);
  }
}

function median(values: number[]): number {
  return values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)]!;
}

function report(what: keyof typeof LIMITS, value: number): void {
  const most = LIMITS[what];
  failed ||= value > most;
  console.log(`  ${what.padEnd(26)}${value.toFixed(1).padStart(6)} of ${most}${value > most ? '   too much' : ''}`);
}
