import type { Page } from '@playwright/test';
import type { EntryPointEvents, EventOnWire } from '../../src/core/wire/catalogue.ts';
import type { Controls } from './site.ts';

/** Long enough to play, on a busy machine too. */
const LONG_ENOUGH = 5 * 60_000;

/** The next draw of a game. When that is about to begin, time runs on to the one after it. */
export async function nextDraw(page: Page, control: Controls, game: string): Promise<EventOnWire> {
  const answer = await page.request.get('/platform/catalogue/events/draw-games/top');
  const groups = (await answer.json()) as EntryPointEvents<string>[];
  const draw = groups.flatMap(({ events }) => events).find(({ name }) => name === game)!;
  const start = Date.parse(draw.expectedStart);
  if (start - (await control.now()) > LONG_ENOUGH) return draw;
  await control.runTo(start + 1000);
  return nextDraw(page, control, game);
}
