import { Router } from 'express';
import type { Family, PlatformCore } from '../../core/family.ts';
import { LiveFeed } from './live-feed.ts';
import { LiveHubs } from './live-hubs.ts';

/** The push hubs on the site's own port, and their controls. */
export function hubs(live: LiveHubs, { events }: PlatformCore): Family {
  const feed = new LiveFeed(live, events);
  const controls = Router();
  controls.post('/push', (request, response) => {
    const { hub, target, payload } = request.body as { hub: string; target: string; payload: unknown };
    if (!LiveHubs.isHub(hub)) return void response.status(404).json({});
    live.push(hub, target, payload);
    response.json({});
  });
  controls.post('/hubs', (request, response) => {
    live.turn((request.body as { up: boolean }).up);
    response.json({});
  });

  return {
    base: 'live',
    controls,
    connect: (path, request, socket, head) => live.connect(path, request, socket, head),
    reset() {
      live.turn(true);
      feed.reset();
    },
    close() {
      feed.close();
      live.close();
    },
  };
}
