/** Leaves digits and one dot. Of several dots, all between the first and the last goes with them. */
export function onlyDigits(text: string): string {
  const kept = text.replace(/[^\d.]/g, '');
  const [first, last] = [kept.indexOf('.'), kept.lastIndexOf('.')];
  return first === last ? kept : kept.slice(0, first) + kept.slice(last + 1);
}
