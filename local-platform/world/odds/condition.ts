/**
 * What a condition can speak of. `h` and `a` are the final score, `h1` and `a1` that at half-time, `hn` and `an` that of
 * one period. `next` and `game` tell who got the goal or game that the market names (1 home, 2 away, 0 nobody), `scored`
 * and `first` what the named player did.
 */
export type Variable =
  'h' | 'a' | 'h1' | 'a1' | 'hn' | 'an' | 'games' | 'points' | 'cards' | 'next' | 'game' | 'scored' | 'first';
export type Values = Partial<Record<Variable, number>>;
export type Sum = readonly (readonly [variable: Variable, weight: number])[];

/** A sum of whole numbers that must lie within a range, or be odd or even. */
export interface Test {
  sum: Sum;
  least: number;
  most: number;
  isOdd?: boolean;
  /** The sum must lie outside of the range. */
  not?: boolean;
}

/** What makes a selection win. The same condition prices it. */
export interface Condition {
  tests: readonly Test[];
  /** All tests must hold, or only one. */
  all: boolean;
}

const COMPARISON = /\s*(<=|>=|!=|=|<|>)\s*/;
const TURNED: Record<string, string> = { '<': '>', '>': '<', '<=': '>=', '>=': '<=' };
const known = new Map<string, Condition>();

/** Reads "h + a > line", "1 <= h - a <= 12", "h > 0 and a > 0" or "h + a is odd". */
export function readCondition(text: string, line = 0): Condition {
  const key = `${line} ${text}`;
  let condition = known.get(key);
  if (!condition) {
    const all = !text.includes(' or ');
    condition = { tests: text.split(all ? ' and ' : ' or ').map((part) => readTest(part, line)), all };
    known.set(key, condition);
  }
  return condition;
}

function readTest(text: string, line: number): Test {
  const parity = /^(.*) is (odd|even)$/.exec(text);
  if (parity) return { sum: readSum(parity[1]!, line).sum, least: 0, most: Infinity, isOdd: parity[2] === 'odd' };
  const parts = text.split(COMPARISON);
  const tests: Test[] = [];
  for (let at = 0; at + 2 < parts.length; at += 2) {
    const [left, sign, right] = parts.slice(at, at + 3) as [string, string, string];
    const isTurned = /^[\d.]+$/.test(left);
    tests.push(
      compare(isTurned ? right : left, isTurned ? (TURNED[sign] ?? sign) : sign, isTurned ? left : right, line),
    );
  }
  const [first, second] = tests as [Test, Test?];
  if (!second) return first;
  return { ...first, least: Math.max(first.least, second.least), most: Math.min(first.most, second.most) };
}

function compare(left: string, sign: string, right: string, line: number): Test {
  const { sum, rest } = readSum(`${left} - ${right.replace(/[+-]/g, (one) => (one === '+' ? '-' : '+'))}`, line);
  const bound = 0 - rest;
  switch (sign) {
    case '>':
      return { sum, least: Math.floor(bound) + 1, most: Infinity };
    case '>=':
      return { sum, least: Math.ceil(bound), most: Infinity };
    case '<':
      return { sum, least: -Infinity, most: Math.ceil(bound) - 1 };
    case '<=':
      return { sum, least: -Infinity, most: Math.floor(bound) };
    default:
      return { sum, least: bound, most: bound, ...(sign === '!=' ? { not: true } : {}) };
  }
}

function readSum(text: string, line: number): { sum: Sum; rest: number } {
  const sum: [Variable, number][] = [];
  let rest = 0;
  for (const [, sign, term] of text.matchAll(/([+-]?)\s*([\w.]+)/g)) {
    const factor = sign === '-' ? -1 : 1;
    if (term === 'line') rest += factor * line;
    else if (/^\d/.test(term!)) rest += factor * Number(term);
    else sum.push([term as Variable, factor]);
  }
  return { sum, rest };
}

export function holds({ tests, all }: Condition, values: Values): boolean {
  return all ? tests.every((test) => passes(test, values)) : tests.some((test) => passes(test, values));
}

function passes({ sum, least, most, isOdd, not }: Test, values: Values): boolean {
  let total = 0;
  for (const [variable, weight] of sum) total += weight * (values[variable] ?? 0);
  if (isOdd !== undefined) return (Math.abs(total) % 2 === 1) === isOdd;
  return (total >= least && total <= most) !== !!not;
}

export function speaksOf({ tests }: Condition, ...variables: Variable[]): boolean {
  return tests.some(({ sum }) => sum.some(([variable]) => variables.includes(variable)));
}
