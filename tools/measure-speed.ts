import { chromium, type Locator, type Page } from '@playwright/test';
import { startSite } from '../e2e/support/start-site.ts';
import { findChromium } from './find-chromium.ts';

/**
 * What a customer feels on a phone four times slower than this machine. The median of some visits counts: a single one
 * tells more about the machine than about the site.
 */
const SLOWER = 4;
const VISITS = 5;
const LIMITS = { 'largest content (ms)': 2000, 'layout shift': 0.02, 'slowest tap (ms)': 100 };

type Measures = Record<keyof typeof LIMITS, number>;

interface Felt {
  content: number;
  shift: number;
  tap: number;
}

const site = await startSite(process.argv[2] ?? 'browser');
const browser = await chromium.launch({ executablePath: findChromium() });
const visits: Measures[] = [];
for (let visit = 0; visit < VISITS; visit++) visits.push(await measureVisit());
await browser.close();
await site.stop();

let failed = false;
for (const [name, most] of Object.entries(LIMITS) as [keyof Measures, number][]) {
  const values = visits.map((visit) => visit[name]).sort((a, b) => a - b);
  const median = values[Math.floor(values.length / 2)]!;
  failed ||= median > most;
  const digits = most < 1 ? 4 : 0;
  console.log(
    `${name.padEnd(22)}${median.toFixed(digits).padStart(8)} of ${most}${median > most ? '   too much' : ''}`,
  );
}
process.exit(failed ? 1 : 0);

/** A first visit: the page arrives, the cookie banner is answered, the menu and the login open. */
async function measureVisit(): Promise<Measures> {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true });
  const page = await context.newPage();
  const devtools = await context.newCDPSession(page);
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWER });
  await page.addInitScript(watch);
  await page.goto(`${site.address}/sports`, { waitUntil: 'networkidle' });
  await tap(page, 'Refuse all');
  await tap(page, 'Close', true);
  await tap(page, 'Menu');
  await touch(page, page.getByRole('navigation', { name: 'Menu' }).getByRole('link', { name: 'Horse racing' }));
  await page.waitForURL('**/horseracing');
  await tap(page, 'Log in');
  await page.waitForTimeout(500);
  const felt = await page.evaluate(() => (window as unknown as { felt: Felt }).felt);
  await context.close();
  return {
    'largest content (ms)': felt.content,
    'layout shift': felt.shift,
    'slowest tap (ms)': felt.tap,
  };
}

async function tap(page: Page, name: string, ifThere = false): Promise<void> {
  const button = page.getByRole('button', { name }).first();
  const isThere = await button.waitFor({ timeout: ifThere ? 3000 : 30_000 }).then(
    () => true,
    (failure: unknown) => {
      if (!ifThere) throw failure;
      return false;
    },
  );
  if (isThere) await touch(page, button);
}

/** A finger, not the test tool: looking for an element keeps the page busy, so that is over before the tap. */
async function touch(page: Page, element: Locator): Promise<void> {
  await page.waitForTimeout(500);
  const box = (await element.boundingBox())!;
  await page.waitForTimeout(200);
  await page.touchscreen.tap(box.x + box.width / 2, box.y + box.height / 2);
  await page.waitForTimeout(500);
}

/** Runs in the page, from its first moment on. */
function watch(): void {
  const felt: Felt = { content: 0, shift: 0, tap: 0 };
  Object.assign(window, { felt });
  const follow = (type: string, note: (entry: PerformanceEntry) => void): void => {
    new PerformanceObserver((list) => list.getEntries().forEach(note)).observe({
      type,
      buffered: true,
      durationThreshold: 16,
    } as PerformanceObserverInit);
  };
  follow('largest-contentful-paint', ({ startTime }) => (felt.content = startTime));
  follow('layout-shift', (entry) => {
    const { value, hadRecentInput } = entry as PerformanceEntry & { value: number; hadRecentInput: boolean };
    if (!hadRecentInput) felt.shift += value;
  });
  follow('event', (entry) => {
    const { interactionId, duration } = entry as PerformanceEntry & { interactionId: number };
    if (interactionId) felt.tap = Math.max(felt.tap, duration);
  });
}
