/** A random version-4 UUID. Browsers offer their own only on secure pages. */
export function createUuid(random: () => number = Math.random): string {
  return 'xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx'.replace(/[xy]/g, (place) => {
    const digit = Math.trunc(random() * 16);
    return (place === 'x' ? digit : (digit & 3) | 8).toString(16);
  });
}
