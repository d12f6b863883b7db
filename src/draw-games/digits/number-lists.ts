/** Numbers of the same digit twice. */
export const TWIN_NUMBERS = Array.from({ length: 10 }, (_one, digit) => `${digit}${digit}`);

/** Each number followed by each other one. One that is there twice is also followed by itself. */
export function loto4Numbers(numbers: readonly string[]): string[] {
  const all = numbers.flatMap((first, place) =>
    numbers.filter((_second, other) => other !== place).map((second) => first + second),
  );
  return [...new Set(all)];
}

/** All pairs in one order, those of a number with itself included. */
export function mariagePairs(numbers: readonly string[]): [string, string][] {
  const different = [...new Set(numbers)];
  return different.flatMap((first, place) => different.slice(place).map((second): [string, string] => [first, second]));
}
