import type { Request as Visit, Response as Answer } from 'express';
import { type RenderedPagesOptions, renderedPages } from './rendered-pages';

it('a few addresses that fail again and again leave places for the others', async () => {
  const pages = renderedPages({
    engine: {
      handle: async ({ url }) => {
        if (url?.endsWith('/healthy')) return new Response('rendered');
        if (url?.endsWith('/endless')) await new Promise(() => undefined);
        throw new Error('broken');
      },
    },
    context: () => ({}),
    barePage: 'bare',
    firstAsked: '/code',
    log: { failed: () => undefined } as unknown as RenderedPagesOptions['log'],
    pagesAtOnce: 12,
    longestRendering: 60_000,
    pagesKeptFor: 60_000,
  });
  const visit = (address: string) =>
    new Promise<string>((end) => {
      const request = { method: 'GET', originalUrl: address, headers: {}, get: () => undefined };
      const response = {
        once: () => undefined,
        status: () => undefined,
        set: () => undefined,
        vary: () => undefined,
        end: (text: Buffer) => end(text.toString()),
      };
      void pages(request as unknown as Visit, response as unknown as Answer, () => undefined);
    });

  for (let failure = 0; failure < 25; failure++) expect(await visit(`/broken/${failure % 5}`)).toBe('bare');
  void visit('/endless');
  expect(await visit('/healthy')).toBe('rendered');
});
