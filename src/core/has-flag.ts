/** Whether a union of bit flags holds the given flag. */
export function hasFlag(value: number, flag: number): boolean {
  return (value & flag) !== 0;
}
