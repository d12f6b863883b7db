/** A place on the flat map of the world, from 0 to 1 in both directions, as all maps in tiles have it. */
export interface Spot {
  x: number;
  y: number;
}

export function spotAt(latitude: number, longitude: number): Spot {
  const sine = Math.sin((latitude * Math.PI) / 180);
  return { x: longitude / 360 + 0.5, y: 0.5 - Math.log((1 + sine) / (1 - sine)) / (4 * Math.PI) };
}
