/** The conditions without the race's name at their head, and without the dashes between their parts. */
export function conditionsText(description: string, name: string): string {
  return description
    .replace(/(^|\s)-(?=\s|$)/g, '$1')
    .replace(name, '')
    .replace(/\s+/g, ' ')
    .trim();
}
