import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

const SOURCE = join(import.meta.dirname, '../../src');

/** The elements of all pages that the route tables of a folder name. */
export function routedViews(folder: string): Set<string> {
  const files = (of: string) => readdirSync(join(SOURCE, of), { recursive: true, encoding: 'utf8' });
  const read = (path: string): string => readFileSync(join(SOURCE, path), 'utf8');
  const elements = new Map<string, string>();
  for (const path of files('')) {
    if (!path.endsWith('.component.ts')) continue;
    const [, element, view] = /selector: '([\w-]+)'[^]*?export class (\w+)/.exec(read(path)) ?? [];
    if (element) elements.set(view!, element);
  }
  const tables = files(folder).filter((path) => /(routes|module)\.ts$/.test(path));
  const views = tables.flatMap((path) => [
    ...read(join(folder, path)).matchAll(/(?:component: |=>\s+\w+\.)(\w+Component)\b/g),
  ]);
  return new Set(views.map(([, view]) => elements.get(view!)!));
}
