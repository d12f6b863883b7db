const SECTIONS = ['myaccount', 'about', 'horseracing', 'sports', 'virtual', 'draw-games', 'instant-games'];

/** The section that a path belongs to, as the operator's search-engine files name it; else an empty text. */
export function getRootSection(path: string): string {
  const first = path.split('/').find((segment) => segment !== '') ?? '';
  return SECTIONS.includes(first) ? first : '';
}
