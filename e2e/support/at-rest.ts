import { expect } from '@playwright/test';
import type { Controls } from './site.ts';

/**
 * Waits until the platform is not asked for this any more, and answers how often it was. A page loads its lists anew
 * once its hubs have connected: whoever counts what comes after has to let that pass.
 */
export async function timesAskedAtRest(control: Controls, path: string): Promise<number> {
  let count = 0;
  const isAtRest = async (): Promise<boolean> => {
    const before = count;
    count = (await control.requests(path)).length;
    // The server asks first, the browser when the hubs have connected.
    return count > 1 && count === before;
  };
  await expect.poll(isAtRest, { intervals: [2000] }).toBe(true);
  return count;
}
