import type { Page } from '@playwright/test';
import type { VirtualEvent } from '../../src/core/wire/catalogue.ts';
import type { Controls } from './site.ts';

/** The next event of a virtual game, just after another one has begun: so there is time to bet on it. */
export async function nextVirtual(page: Page, control: Controls, gameId: number): Promise<VirtualEvent<string>> {
  const next = async (): Promise<VirtualEvent<string>> => {
    const path = `/platform/catalogue/events?eventCategoryIds=${gameId}&length=1&fetchEventBetTypesMode=2`;
    return ((await (await page.request.get(path)).json()) as VirtualEvent<string>[])[0]!;
  };
  await control.runTo(Date.parse((await next()).expectedStart) + 1000);
  return next();
}

/** Time runs on for the platform and for the device. */
export async function runTo(page: Page, control: Controls, time: number): Promise<void> {
  const wait = time - (await control.now());
  await control.forward(wait / 1000);
  await page.clock.fastForward(wait);
}
