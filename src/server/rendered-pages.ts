import {
  type AngularNodeAppEngine,
  createWebRequestFromNodeRequest,
  writeResponseToNodeResponse,
} from '@angular/ssr/node';
import type { RequestHandler, Response as Answer } from 'express';
import { FROM_RENDERER, type ServerContext } from '../app/start-up/server-context';
import { RenderingPlaces } from './rendering-places';
import type { ServerLog } from './server-log';
import type { SiteSettings } from './site-settings';

export interface RenderedPagesOptions extends Pick<SiteSettings, 'pagesAtOnce' | 'longestRendering'> {
  engine: Pick<AngularNodeAppEngine, 'handle'>;
  /** Null as long as no page can be rendered. */
  context: () => ServerContext | null;
  barePage: string;
  log: ServerLog;
}

/**
 * Answers every address with its page. Whenever that would take too long or fails, the bare page goes out instead:
 * the browser starts by itself, and shows what the server could not.
 */
export function renderedPages(options: RenderedPagesOptions): RequestHandler {
  const { engine, log, barePage, pagesAtOnce, longestRendering } = options;
  // The scripts stand behind the page's texts: named in the header, they are on their way before those have arrived.
  const scripts = [...barePage.matchAll(/<script[^>]+src="([^"]+)"/g)].map(
    ([, name]) => `</${name}>; rel=modulepreload`,
  );
  const places = new RenderingPlaces(pagesAtOnce, longestRendering);

  const sendBarePage = (response: Answer): void => {
    response.set('Cache-Control', 'no-store').type('html').send(barePage);
  };

  return async (request, response) => {
    if (request.method !== 'GET' && request.method !== 'HEAD') {
      response.set('Allow', 'GET, HEAD').sendStatus(405);
      return;
    }
    // A page for it would ask the same again, and so on without end.
    if (request.get(FROM_RENDERER)) {
      log.failed(request.path, 'The address of the platform leads back to the site: check PLATFORM_ADDRESS');
      response.sendStatus(508);
      return;
    }
    const context = options.context();
    if (!context || !places.take()) return sendBarePage(response);

    const begin = performance.now();
    let hasFailed = false;
    // Ends the page's requests too: a platform that is slow already gets none that nobody waits for.
    const givenUp = new AbortController();
    const limit = setTimeout(() => givenUp.abort(`given up after ${longestRendering} ms`), longestRendering);
    response.once('close', () => givenUp.abort('the visitor has left'));
    try {
      const page = new Request(createWebRequestFromNodeRequest(toItself(request)), { signal: givenUp.signal });
      const answer = await engine.handle(page, {
        ...context,
        report: (failure: unknown) => {
          if (!givenUp.signal.aborted) log.failed(request.path, failure);
        },
      });
      if (!answer) throw new Error('The address leads to no page');
      // Read whole before the first byte goes out: what breaks until then is still followed by the bare page.
      const whole = new Response(letPicturesPass(await answer.text()), answer);
      whole.headers.set('Cache-Control', 'no-store');
      whole.headers.set('Link', scripts.join(', '));
      await writeResponseToNodeResponse(whole, response);
    } catch (failure) {
      if (response.closed) return;
      hasFailed = true;
      log.failed(request.path, givenUp.signal.aborted ? givenUp.signal.reason : failure);
      if (!response.headersSent) sendBarePage(response);
    } finally {
      clearTimeout(limit);
      places.giveBack(hasFailed ? Infinity : performance.now() - begin);
    }
  };
}

/** The framework names the scripts of the section in the head. None runs before the main one, so pictures go first. */
function letPicturesPass(page: string): string {
  return page.replaceAll('<link rel="modulepreload"', '<link rel="modulepreload" fetchpriority="low"');
}

/**
 * The page's own address is always the same, whatever host the visitor or a proxy has named: nobody can send the
 * server elsewhere by it.
 */
function toItself<Message extends { headers: NodeJS.Dict<string | string[]> }>(request: Message): Message {
  for (const name of Object.keys(request.headers)) {
    if (name === 'forwarded' || name.startsWith('x-forwarded-')) delete request.headers[name];
  }
  request.headers['host'] = 'localhost';
  return request;
}
