import type { APIRequestContext, Locator, Page } from '@playwright/test';
import type { EventOnWire } from '../src/core/wire/catalogue.ts';
import { type Controls, expect, test } from './support/site.ts';

test.use({ build: 'kit' });

const SNOOKER = 113;
/** The site tries the hubs again every ten seconds. */
const RETRY = { timeout: 15_000 };

async function read(request: APIRequestContext, path: string): Promise<EventOnWire[]> {
  return (await (await request.get(`/platform/catalogue/events/${path}`)).json()) as EventOnWire[];
}

const list = (page: Page, name: string | RegExp): Locator => page.getByRole('list', { name });

/** The hubs that the page is connected to at the moment. */
function connectedHubs(page: Page): string[] {
  const open: string[] = [];
  page.on('websocket', (socket) => {
    const hub = socket.url().split('/').at(-1)!;
    open.push(hub);
    socket.on('close', () => open.splice(open.indexOf(hub), 1));
  });
  return open;
}

async function changeMatch(control: Controls, match: EventOnWire, score: string): Promise<void> {
  const [market] = match.eventBetTypes;
  const [item] = market!.eventBetTypeItems;
  await control.changeEvent(match.id, {
    homeTeamScore: score,
    eventBetTypes: [{ id: market!.id, eventBetTypeItems: [{ id: item!.id, odds: Number(score) + 0.25 }] }],
  });
}

async function expectToShow(page: Page, match: EventOnWire, score: string): Promise<void> {
  const row = list(page, 'In play').getByRole('listitem').filter({ hasText: match.homeTeamName! });
  await expect(row).toContainText(`: ${score} - `, RETRY);
  await expect(row).toContainText(`${score}.25`, RETRY);
}

/** Changes a match on the platform and waits until its row says so. */
async function expectToFollow(page: Page, control: Controls, match: EventOnWire, score: string): Promise<void> {
  await changeMatch(control, match, score);
  await expectToShow(page, match, score);
}

test('the matches in play move by themselves', async ({ page }) => {
  await page.goto('/kit/catalogue');
  const live = list(page, 'In play');
  await expect(live.getByRole('listitem')).not.toHaveCount(0);
  const before = await live.textContent();
  await expect.poll(() => live.textContent(), { timeout: 30_000 }).not.toBe(before);
});

test("the server's lists stay on the page, and the browser asks for none of them again", async ({ page, control }) => {
  await control.hubs(false);
  await page.addInitScript(() =>
    document.addEventListener('DOMContentLoaded', () => {
      for (const row of document.querySelectorAll('li')) Object.assign(row, { isFromServer: true });
    }),
  );
  await page.goto('/kit/catalogue', { waitUntil: 'networkidle' });
  await page.getByRole('button', { name: 'Show more' }).click();
  await expect(list(page, /^To come/).getByRole('listitem')).toHaveCount(40);
  const kept = await page
    .getByRole('listitem')
    .evaluateAll((rows) => rows.filter((row) => 'isFromServer' in row).length);
  expect(kept).toBe((await page.getByRole('listitem').count()) - 20);
  expect(await control.requests('events/sports/live')).toHaveLength(1);
  expect((await control.requests('events/sports')).map(({ query }) => query)).toMatchObject([
    { offset: '0' },
    { offset: '20' },
  ]);
});

test('a list that cannot be loaded says so, and so does its next page', async ({ page, control }) => {
  const fail = (times: number) => control.answer({ method: 'GET', path: 'events/sports', status: 500, times });
  await fail(2);
  await page.goto('/kit/catalogue');
  const rows = list(page, /^To come/).getByRole('listitem');
  const failure = page.getByRole('alert').filter({ hasText: 'This did not work.' });
  const again = failure.getByRole('button', { name: 'Try again' });
  await expect(failure).toBeVisible();
  await expect(rows).toHaveCount(0);
  await again.click();
  await expect(rows).toHaveCount(20);
  await expect(failure).toBeHidden();

  await fail(1);
  await page.getByRole('button', { name: 'Show more' }).click();
  await expect(failure).toBeVisible();
  await expect(rows).toHaveCount(20);
  await again.click();
  await expect(rows).toHaveCount(40);
});

test('what moved while the hubs were down is on the page soon after, and moves on, over one connection each', async ({
  page,
  request,
  control,
}) => {
  test.slow();
  const hubs = connectedHubs(page);
  await page.goto('/kit/catalogue');
  const matches = await read(request, 'sports/live');
  await expectToFollow(page, control, matches[0]!, '71');
  await control.hubs(false);
  await expect.poll(() => hubs).toEqual([]);
  await changeMatch(control, matches[0]!, '72');
  await control.hubs(true);
  await expectToShow(page, matches[0]!, '72');
  await expectToFollow(page, control, matches.at(-1)!, '73');
  expect(hubs.toSorted()).toEqual(['customer', 'event', 'odds']);
});

test('hubs that are down when the page loads are followed as soon as they are up', async ({
  page,
  request,
  control,
}) => {
  test.slow();
  await control.hubs(false);
  const hubs = connectedHubs(page);
  await page.goto('/kit/catalogue', { waitUntil: 'networkidle' });
  await control.hubs(true);
  const [match] = await read(request, 'sports/live');
  await expectToFollow(page, control, match!, '71');
  await expect.poll(() => hubs.toSorted()).toEqual(['customer', 'event', 'odds']);
});

test('a whole list is reached page by page, though some events have no markets', async ({ page, request, control }) => {
  const all = await read(request, `sports?length=1000&fetchEventBetTypesMode=1&entryPointId=${SNOOKER}`);
  const empty = all.filter((_, index) => index % 6 === 3).map(({ id }) => id);
  for (const id of empty) await control.changeEvent(id, { eventBetTypes: null });
  await page.goto(`/kit/catalogue?sport=${SNOOKER}`);
  const events = list(page, /^To come/).getByRole('listitem');
  const more = page.getByRole('button', { name: 'Show more' });
  for (let seen = 0; ;) {
    await expect.poll(() => events.count()).toBeGreaterThan(seen);
    if (!(await more.isVisible())) break;
    seen = await events.count();
    await more.click();
  }
  const shown = (await events.allTextContents()).map((text) => parseInt(text));
  expect(all.length).toBeGreaterThan(40);
  expect(shown).toEqual(all.map(({ id }) => id).filter((id) => !empty.includes(id)));
});

test('another language changes the names, and asks for each list once', async ({ page, control }) => {
  await control.hubs(false);
  await page.goto('/kit/catalogue');
  await expect(list(page, 'Sports')).toContainText('Ice hockey');
  await page.getByRole('button', { name: 'fr' }).click();
  await expect(list(page, 'Sports')).toContainText('Hockey sur glace');
  const asked = (await control.requests()).filter(({ headers }) => headers['accept-language'] === 'fr');
  const paths = asked.map(({ path }) => path.replace('/platform/catalogue/', ''));
  for (const path of ['eventcategories/entrypoints', 'events/sports', 'events/sports/live']) {
    expect(paths.filter((one) => one === path)).toEqual([path]);
  }
});
