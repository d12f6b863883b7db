import { draws } from './draws/index.ts';
import type { Product } from './product.ts';
import { races } from './races/index.ts';
import { sports } from './sports/index.ts';
import { virtual } from './virtual/index.ts';

/** Everything that can be bet on. */
export const PRODUCTS: readonly Product[] = [sports, races, draws, virtual];
