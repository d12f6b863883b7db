type Names<Members> = Extract<keyof Members, string>;

/** Members by name, and names by number: `DrawGameBetType.Loto4` is 40037, `DrawGameBetType[40037]` is "Loto4". */
export type NumericEnumeration<Members> = Readonly<Members> & Readonly<Record<number, Names<Members> | undefined>>;

export type ValueOf<Enumeration> = Enumeration[Names<Enumeration>];

/** The names by number are not listed: `Object.values` gives the numbers alone. */
// @__NO_SIDE_EFFECTS__
export function numericEnumeration<const Members extends Readonly<Record<string, number>>>(
  members: Members,
): NumericEnumeration<Members> {
  const names = Object.entries(members).map(([name, value]) => [value, { value: name }]);
  return Object.defineProperties(
    members,
    Object.fromEntries(names) as PropertyDescriptorMap,
  ) as NumericEnumeration<Members>;
}
