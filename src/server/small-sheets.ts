import { readdirSync, readFileSync } from 'node:fs';
import { join, sep } from 'node:path';

/** In characters. What is longer is better kept by the browser than sent with each page. */
const LONGEST = 4000;

/**
 * The build's small style sheets, as pages can hold them: a sheet that names other files stays where its own address
 * leads to them, and none ends the element that it is written into.
 */
export function smallSheets(folder: string): ReadonlyMap<string, string> {
  const names = readdirSync(folder, { recursive: true, encoding: 'utf8' }).filter((name) => name.endsWith('.css'));
  const sheets = names.map((name) => [name.split(sep).join('/'), readFileSync(join(folder, name), 'utf8')] as const);
  return new Map(sheets.filter(([, text]) => text.length <= LONGEST && !/url\(|@import|<\//i.test(text)));
}
