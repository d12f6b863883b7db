import { shuffle } from '../../core/combinatorics/combinatorics';

export interface Instrument {
  id: number;
  name: string;
  path: string;
}

/** In the order of their numbers, which begin at 1. */
export const rondivoInstruments: readonly Instrument[] = [
  'Balafon',
  'Conga',
  'Djembe',
  'Kora',
  'Marimbula',
  'Sodina',
  'Udu',
].map((name, place) => ({ id: place + 1, name, path: `/assets/instant-games/rondivo/${name}.png` }));

/** A reel is a ring of twelve faces. Their order is only decoration. */
export const FACES = 12;

export interface Reel {
  instruments: readonly Instrument[];
  /** The face in front. */
  face: number;
  /** How long it turns, in seconds; 0 while it stands. */
  turn: number;
}

export function newReel(random?: () => number): Reel {
  return { instruments: shuffle([...rondivoInstruments], random), face: 0, turn: 0 };
}

export function facesOf({ instruments }: Reel): Instrument[] {
  return Array.from({ length: FACES }, (_one, face) => instruments[face % instruments.length]!);
}

/** The reel on its way to the instrument that was drawn. */
export function turned(reel: Reel, id: number, turn: number): Reel {
  return { ...reel, face: reel.instruments.findIndex((instrument) => instrument.id === id), turn };
}
