import type { SetRule } from '../sports.ts';

type Pair = readonly [number, number];
const known = new Map<string, number>();

/** The home side's chance to win a set from this score, when it wins a fresh set with the given chance. */
export function chanceFrom(score: Pair, fresh: number, rule?: SetRule): number {
  // Without a rule the set is a frame, and its points are a lead that can still be lost.
  if (!rule) return 1 / (1 + Math.exp(-Math.log(fresh / (1 - fresh)) - (score[0] - score[1]) * 0.05));
  return winRace(score, pointChance(fresh, rule), rule);
}

/** The chance for a single point that makes up the chance for a whole set. */
function pointChance(fresh: number, rule: SetRule): number {
  const key = `${fresh.toFixed(3)} ${rule.to} ${rule.by}`;
  let point = known.get(key);
  if (point === undefined) {
    let [low, high] = [0, 1];
    for (let step = 0; step < 20; step++) {
      point = (low + high) / 2;
      if (winRace([0, 0], point, rule) < fresh) low = point;
      else high = point;
    }
    known.set(key, point!);
  }
  return point!;
}

function winRace([home, away]: Pair, point: number, { to, by }: SetRule): number {
  const lost = 1 - point;
  const level = by > 1 ? point ** 2 / (point ** 2 + lost ** 2) : point;
  const atEnd = (h: number, a: number): number | undefined => {
    if (Math.max(h, a) >= to && Math.abs(h - a) >= by) return Number(h > a);
    if (Math.min(h, a) < to - 1) return undefined;
    if (h === a) return level;
    return h > a ? point + lost * level : point * level;
  };
  const ended = atEnd(home, away);
  if (ended !== undefined) return ended;
  // From the last possible score back to the present one.
  const chances: number[][] = [];
  for (let h = to; h >= home; h--) {
    chances[h] = [];
    for (let a = to; a >= away; a--) {
      chances[h]![a] = atEnd(h, a) ?? point * chances[h + 1]![a]! + lost * chances[h]![a + 1]!;
    }
  }
  return chances[home]![away]!;
}
