/**
 * What a field for a number of some digits holds after an input. It is always full: zeros stand in front, and make room
 * for the next digit. A full number takes no more, and deleting down to the zeros empties the field.
 */
export function formatNumber(typed: string, before: string, length: number): string {
  if (!/^\d*$/.test(typed)) return before;
  const isShorter = typed.length < before.length;
  if (isShorter && !Number(typed)) return '';
  const number = typed.replace(new RegExp(`^0{0,${Math.max(typed.length - length, 0)}}`), '');
  if (number.length > length) return before;
  return number && number.padStart(length, '0');
}
