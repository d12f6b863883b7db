import type { InstantGame } from '../../../../src/core/wire/catalogue.ts';
import { escape } from '../page.ts';

/** A game of the aggregator: the same small element as the studio's, on a page of its own. */
export function gamePage({ name, url }: Pick<InstantGame, 'name' | 'url'>, words: Record<string, unknown>): string {
  return `<!doctype html>
<html lang="${String(words['language'])}">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${escape(name)}</title>
<style>body { margin: 0; min-height: 100vh; display: grid; background: #3d4144 }</style>
<script type="module" src="/platform/outside/games/insa-games.esm.js"></script>
</head>
<body>
<insa-games></insa-games>
<script>
  const seat = new URLSearchParams(location.search).get('seat');
  Object.assign(document.querySelector('insa-games'), {
    gameRef: ${JSON.stringify(url)}, language: document.documentElement.lang, authToken: seat, mode: seat ? 'Real' : 'Demo',
  });
</script>
</body>
</html>`;
}
