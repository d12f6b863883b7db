import { BetSlipFailure } from '../../../src/core/wire/bet-failures.ts';
import type { PlaceBetRequestLine } from '../../../src/core/wire/betting.ts';
import type { HorseRaceEvent, HorseRaceEventBetType } from '../../../src/core/wire/catalogue.ts';
import { draw } from '../../world/random.ts';
import { POOLS } from '../../world/races/racing-data.ts';
import { nonRunnersOf } from '../../world/races/results.ts';
import type { RacePick } from './race-event.ts';

/** What a line plays, with the horses that the platform draws for it; or why it cannot be played. */
export function readPick(
  line: PlaceBetRequestLine,
  race: HorseRaceEvent<string>,
  market: HorseRaceEventBetType,
): RacePick | BetSlipFailure {
  const { key, baseList = [], quickPick, replacementHorse } = line;
  const associated = line.associatedList ?? [];
  const pool = POOLS.find(({ id }) => id === market.betTypeId)!;
  const formula = market.formulas.find((one) => one.key === key);
  const sizes = typeof pool.horses === 'number' ? [pool.horses] : pool.horses;
  const horses = sizes.length > 1 ? line.multiValue : sizes[0];
  if (!formula) return BetSlipFailure.InvalidEventIdOrBetTypeIdOrBetStateOrKey;
  if (!horses || !sizes.includes(horses)) return BetSlipFailure.SelectionNotAllowed;

  const out = nonRunnersOf(race);
  const starters = race.runners.flatMap(({ number }) => (out.includes(number) ? [] : [number]));
  const replacement = replacementHorse ? Number(replacementHorse) : undefined;
  const isWheel = key === 'Wheel' || key === 'PartWheel';
  const bases = quickPick
    ? draw(
        Math.random,
        starters.filter((number) => number !== replacement),
        horses,
      )
    : baseList.map((entry) => (isWheel && entry === 'X' ? null : Number(entry)));
  if (quickPick && (!formula.quickPickAllowed || baseList.length !== horses || baseList.some((one) => one !== 'Y'))) {
    return BetSlipFailure.SelectionNotAllowed;
  }
  const picked = bases.filter((number) => number !== null);
  const added = associated.map(Number);
  const named = [...picked, ...added];
  const all = replacement ? [...named, replacement] : named;

  if (!all.every((number) => race.runners.some((runner) => runner.number === number))) {
    return BetSlipFailure.SelectionNotAllowed;
  }
  if (picked.some((number) => out.includes(number))) return BetSlipFailure.BaseListContainsNonRunner;
  if (added.some((number) => out.includes(number))) return BetSlipFailure.AssociatedListContainsNonRunner;
  if (replacement && out.includes(replacement)) return BetSlipFailure.ReplacementHorseContainsNonRunner;
  if (new Set(named).size < named.length) return BetSlipFailure.SelectionNotAllowed;
  if (replacement && named.includes(replacement)) return BetSlipFailure.ReplacementHorseAlreadyInMainSelection;
  if (added.length && key !== 'PartWheel') return BetSlipFailure.AssociatedListNotAllowed;
  if (!added.length && key === 'PartWheel') return BetSlipFailure.AssociatedListMustNotBeEmpty;
  if (isWheel ? bases.length !== horses || !picked.length || picked.length === horses : picked.length < horses) {
    return BetSlipFailure.SelectionNotAllowed;
  }
  if (picked.length > starters.length - (market.baseListMaximumLengthOffset ?? 0)) {
    return BetSlipFailure.BaseListMaximumLengthExceeded;
  }
  if ((line.allOrders && !formula.allOrdersAllowed) || (replacement && !formula.replacementAllowed)) {
    return BetSlipFailure.SelectionNotAllowed;
  }
  return {
    betTypeId: market.betTypeId,
    bases,
    others: key === 'Wheel' ? starters.filter((number) => !picked.includes(number)) : added,
    named,
    horses,
    hasChosenSize: sizes.length > 1,
    isOrdered: pool.wins.some(({ inOrder }) => inOrder),
    allOrders: !!line.allOrders,
    replacement,
  };
}
