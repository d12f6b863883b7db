import type { Browser, Page } from '@playwright/test';

interface TraceEvent {
  name: string;
  ph: string;
  pid: number;
  tid: number;
  /** Microseconds: when, how long, and how much of that the thread was at work. */
  ts: number;
  dur?: number;
  tdur?: number;
}

export interface MainThread {
  /** Milliseconds of processor time. Time on the clock would measure the machine's other work too. */
  busy: number;
  /** For each mark "prices": the longest task until the next one, in milliseconds. */
  longest: number[];
  /** For each mark "prices": how often the page was laid out until the next one. */
  layouts: number[];
}

/** What the page's main thread does meanwhile, read from the browser's own trace. */
export async function traceMainThread(
  browser: Browser,
  page: Page,
  meanwhile: () => Promise<void>,
): Promise<MainThread> {
  await browser.startTracing(page, {
    categories: ['devtools.timeline', 'disabled-by-default-devtools.timeline', 'blink.user_timing'],
  });
  await meanwhile();
  const trace = JSON.parse((await browser.stopTracing()).toString()) as { traceEvents: TraceEvent[] };
  const all = trace.traceEvents;
  const marks = all.filter(({ name }) => name === 'prices');
  const [{ pid, tid }] = marks as [TraceEvent];
  const own = all.filter((event) => event.pid === pid && event.tid === tid);
  const tasks = own.filter(({ name, ph }) => name === 'RunTask' && ph === 'X');
  const seconds = marks.map(({ ts }, index) => {
    const isIn = (event: TraceEvent) => event.ts >= ts && event.ts < (marks[index + 1]?.ts ?? Infinity);
    return {
      longest: Math.max(...tasks.filter(isIn).map(({ tdur = 0 }) => tdur / 1000)),
      layouts: own.filter((event) => event.name === 'Layout' && event.ph !== 'E' && isIn(event)).length,
    };
  });
  return {
    busy: tasks.reduce((total, { tdur = 0 }) => total + tdur / 1000, 0),
    longest: seconds.map(({ longest }) => longest),
    layouts: seconds.map(({ layouts }) => layouts),
  };
}
