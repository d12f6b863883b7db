/** Whether a union of bit flags holds the given flag. None at all holds nothing. */
export function hasFlag(value: number | null | undefined, flag: number): boolean {
  return ((value ?? 0) & flag) !== 0;
}
