import { readFileSync } from 'node:fs';
import { join } from 'node:path';

/** One of the files from which the world is made. */
export function readData<T>(name: string): T {
  return JSON.parse(readFileSync(join(import.meta.dirname, 'data', `${name}.json`), 'utf8')) as T;
}
