type Place = Pick<DOMRect, 'top' | 'left' | 'width' | 'height'>;

/** The index of the place above (-1) or below (1) that is reached next: in the nearest row, the one most in line. */
export function inNextRow(from: Place, places: readonly Place[], direction: number): number {
  const rows = places.map((place) => direction * (middle(place) - middle(from)));
  // Buttons of one row may stand some pixels higher or lower.
  const isBeyond = (distance: number): boolean => distance > from.height / 2;
  const nearest = Math.min(...rows.filter(isBeyond));
  const aside = places.map((place, index) =>
    isBeyond(rows[index]!) && rows[index]! < nearest + place.height / 2
      ? Math.abs(place.left + place.width / 2 - from.left - from.width / 2)
      : Infinity,
  );
  const least = Math.min(...aside);
  return least === Infinity ? -1 : aside.indexOf(least);
}

function middle({ top, height }: Place): number {
  return top + height / 2;
}
