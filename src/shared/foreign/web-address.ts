/** The whole address when it leads into the web; null when it would run as a script, or is none at all. */
export function webAddress(text: string, base: string): string | null {
  try {
    const { protocol, href } = new URL(text, base);
    return protocol === 'https:' || protocol === 'http:' ? href : null;
  } catch {
    return null;
  }
}
