import { cpSync, readFileSync, writeFileSync } from 'node:fs';
import { join, relative } from 'node:path';
import { isNarrow } from './support/log-in.ts';
import { expect, returningVisitor, test } from './support/site.ts';
import { startSite } from './support/start-site.ts';

const DIST = join(import.meta.dirname, '../dist');

/** Changes the settings of a finished build, as an operator does. Answers the folder below "dist". */
function changeSettings(target: string, changes: Record<string, unknown>): string {
  cpSync(join(DIST, 'browser'), target, { recursive: true });
  const file = join(target, 'browser/configurations/config.json');
  const settings = JSON.parse(readFileSync(file, 'utf8')) as Record<string, unknown>;
  writeFileSync(file, JSON.stringify({ ...settings, ...changes }));
  return relative(DIST, target);
}

test('a site for demonstrations offers every theme and keeps the chosen one @phone', async ({
  browser,
  contextOptions,
  viewport,
}, { outputDir }) => {
  const site = await startSite(changeSettings(join(outputDir, 'site'), { showThemesSelector: true }));
  try {
    const context = await browser.newContext({
      ...contextOptions,
      viewport,
      baseURL: site.address,
      storageState: returningVisitor(site.address),
    });
    const page = await context.newPage();
    // Browsers that start by themselves read the same settings, in the shape that suits them best.
    const settings = await page.request.get('/configurations/config.json', { headers: { 'Accept-Encoding': 'br' } });
    expect(await settings.json()).toMatchObject({ showThemesSelector: true });

    await page.goto('/sports');
    const header = page.getByRole('banner');
    const openMenu = async () => {
      if (isNarrow(page)) await header.getByRole('button', { name: 'Menu' }).click();
    };
    const ground = () => header.evaluate((element) => getComputedStyle(element).backgroundColor);
    const before = await ground();
    await openMenu();
    await page.getByRole('button', { name: 'Theme 1', exact: true }).click();
    const last = page.getByRole('button', { name: 'Theme 26' });
    await last.scrollIntoViewIfNeeded();
    await expect(last).toBeInViewport({ ratio: 1 });
    await last.click();
    await expect.poll(ground).not.toBe(before);
    const chosen = await ground();

    await page.reload();
    await openMenu();
    await expect(page.getByRole('button', { name: 'Theme 26' })).toBeInViewport({ ratio: 1 });
    expect(await ground()).toBe(chosen);
    await context.close();
  } finally {
    await site.stop();
  }
});
