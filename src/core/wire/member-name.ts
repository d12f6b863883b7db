/** The name under which a numeric vocabulary holds a value, as it appears in addresses and text keys. */
export function memberName(vocabulary: Readonly<Record<string, number>>, value: number): string | undefined {
  return Object.keys(vocabulary).find((name) => vocabulary[name] === value);
}
