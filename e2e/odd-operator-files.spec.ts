import { isNarrow } from './support/log-in.ts';
import { expect, test } from './support/site.ts';

/** Operators write their files by hand. What is missing or odd there takes nothing else with it. */
test('the start page of an operator with gaps in its files can be used @phone', async ({ page, control }) => {
  const live = { iconUrl: 'live', text: { en: 'Now' }, action: { url: '/sports/live' } };
  const logo = '/platform/pictures/larkfield/logo.png';
  await control.changeOperator({
    contacts: [null, { iconUrl: 'phone', useFont: true, text: '0800 555 0142' }],
    customization: {
      'sport-menu-links': [null, { connected: live }, live],
      'sports-homepage': { topMatchsOrder: null, topInstantGamesOrder: null },
      footer: { general: [{ link: 'http://partner.example', imageUrl: logo }] },
    },
  });
  await page.goto('/sports');
  await page.waitForLoadState('networkidle');

  const top = page.locator('kq-top-matchs-games');
  await expect(top.locator('.slide:not([inert]) article').first()).toBeVisible();
  await top.getByRole('button', { name: /^Top games/ }).click();
  await expect(top.locator('.slide:not([inert]) a').first()).toHaveAttribute('href', /instant-games/);

  if (isNarrow(page)) {
    const bar = page.getByRole('navigation', { name: 'Shortcuts' });
    await expect(bar.getByRole('link')).toHaveText(['Now']);
    await bar.getByRole('button', { name: 'Sports' }).click();
    const menu = page.locator('kq-sports-ui-mobile-event-categories-navigation');
    await expect(menu.getByRole('button', { name: 'Soccer' })).toBeVisible();
    await page.goto('/sports');
  }

  const footer = page.getByRole('contentinfo');
  await expect(footer.getByText('0800 555 0142')).toBeVisible();
  const picture = footer.getByRole('link', { name: 'http://partner.example' }).getByRole('img');
  await picture.scrollIntoViewIfNeeded();
  await expect.poll(() => picture.evaluate((image: HTMLImageElement) => image.naturalWidth)).toBeGreaterThan(0);
  const { natural, shown } = await picture.evaluate((image: HTMLImageElement) => ({
    natural: image.naturalWidth,
    shown: image.getBoundingClientRect().width,
  }));
  expect(shown).toBeGreaterThan(Math.min(natural, 100) - 1);
});
