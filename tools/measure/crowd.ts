import { get } from 'node:http';
import { brotliDecompressSync } from 'node:zlib';
import { startProxy } from '../../e2e/support/start-proxy.ts';
import { startServerAlone, startSite } from '../../e2e/support/start-site.ts';

/**
 * A crowd at kick-off time, as docs/operating.md sets the site up: site, platform and proxy in three processes.
 */
const SECONDS = 15;
const VISITORS_A_SECOND = 60;
/** Of 100 visitors, so many get the rendered page in so many milliseconds. */
const LIMIT = { served: 99, within: 500 };
/** Half of them come for the first time. */
const COOKIES = ['', 'cus_language=en; cus_oddsformat=Decimal'];

export interface Visit {
  /** Seconds after the begin. */
  at: number;
  /** Milliseconds until the first byte. */
  wait: number;
  isRendered: boolean;
}

export async function measureCrowd(seconds = SECONDS, visitors = VISITORS_A_SECOND): Promise<Visit[]> {
  const platform = await startSite('browser');
  const site = await startServerAlone({ PLATFORM_ADDRESS: platform.address });
  const proxy = await startProxy(site.address, platform.address);
  try {
    for (let visit = 0; visit < 30; visit++) await visitOnce(proxy.address, 0); // the first pages warm it up
    return await visitSteadily(proxy.address, seconds, visitors);
  } finally {
    proxy.stop();
    await site.stop();
    await platform.stop();
  }
}

/** So many visitors a second, whether the ones before have their page or not. */
export async function visitSteadily(address: string, seconds: number, visitors = VISITORS_A_SECOND): Promise<Visit[]> {
  const begin = performance.now();
  const visits: Promise<Visit>[] = [];
  while (visits.length < seconds * visitors) {
    const due = begin + (visits.length * 1000) / visitors;
    const early = due - performance.now();
    if (early > 1) await new Promise((resolve) => setTimeout(resolve, early));
    visits.push(visitOnce(address, (performance.now() - begin) / 1000));
  }
  return Promise.all(visits);
}

function visitOnce(address: string, at: number): Promise<Visit> {
  return new Promise((resolve, reject) => {
    const begin = performance.now();
    const cookie = COOKIES[Math.floor(Math.random() * COOKIES.length)];
    get(`${address}/sports`, { agent: false, headers: { cookie, 'accept-encoding': 'br' } }, (answer) => {
      answer.once('readable', () => {
        const wait = performance.now() - begin;
        const parts: Buffer[] = [];
        answer.on('data', (part: Buffer) => parts.push(part));
        answer.on('end', () => {
          const isRendered = brotliDecompressSync(Buffer.concat(parts)).includes('<h1');
          resolve({ at, wait, isRendered });
        });
      });
    }).on('error', reject);
  });
}

if (import.meta.main) {
  const visits = await measureCrowd();
  const waits = visits.map(({ wait }) => wait).sort((a, b) => a - b);
  const at = (share: number): string => waits[Math.floor(share * (waits.length - 1))]!.toFixed(0);
  const served = visits.filter(({ isRendered, wait }) => isRendered && wait <= LIMIT.within).length;
  const share = (100 * served) / visits.length;
  console.log(
    `${visits.length} visits, ${share.toFixed(1)} % got the rendered page within ${LIMIT.within} ms (at least ${LIMIT.served} %)`,
  );
  console.log(`first byte: half ${at(0.5)} ms, 99 in 100 ${at(0.99)} ms, all ${at(1)} ms`);
  process.exitCode = share < LIMIT.served ? 1 : 0;
}
