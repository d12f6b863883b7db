/** R1C4 is the fourth race of the first meeting. Undefined when the address names no race. */
export function readRacePath(path: string | null): { meeting: number; race: number } | undefined {
  const [, meeting, race] = /R(\d+)C(\d+)/.exec(path ?? '') ?? [];
  return meeting && race ? { meeting: Number(meeting), race: Number(race) } : undefined;
}
