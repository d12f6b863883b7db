import type { StreamConfiguration } from '../../../src/core/wire/catalogue.ts';
import { findGame } from '../../world/virtual/games.ts';

const PICTURES = { Race: 'horse-1', Match: '101-wide', NumbersGame: 'balls' };

/** The page that shows a game, and a picture of it. */
export function streamOf(gameId: number): StreamConfiguration | undefined {
  const game = findGame(gameId);
  // Pages of instant leagues show the goals themselves.
  if (!game || game.type === 'instantLeague') return undefined;
  const url = `/platform/outside/virtual/${gameId}`;
  const previewImage = `/art/${PICTURES[game.type]}.svg`;
  return {
    url,
    configuration: {
      displayMode: gameId === IN_A_WINDOW ? 'DirectLink' : 'IFrame',
      previewImage,
      streamImage: previewImage,
    },
  };
}

/** One supplier does not let its page be framed. */
const IN_A_WINDOW = 8017;
