/** Tells private texts apart without holding what they say: for what is kept on a device. FNV-1a, and the length. */
export function fingerprintOf(text: string): string {
  let hash = 0x811c9dc5;
  for (let place = 0; place < text.length; place++) hash = Math.imul(hash ^ text.charCodeAt(place), 0x01000193);
  return `${text.length}-${(hash >>> 0).toString(36)}`;
}
