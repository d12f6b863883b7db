/** Whether an address begins with one of the bases. An empty or absent base holds nothing. */
export function isUnder(address: string, ...bases: (string | undefined)[]): boolean {
  return bases.some((base) => !!base && address.startsWith(base));
}
