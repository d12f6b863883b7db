import { BetLineFailure } from '../../../src/core/wire/bet-failures.ts';
import type { PlaceBetRequestLine } from '../../../src/core/wire/betting.ts';
import type { EventBetType } from '../../../src/core/wire/catalogue.ts';
import { BetCategoryType, DrawGameBetType } from '../../../src/core/wire/enumerations.ts';
import { legOf } from '../../bets/leg.ts';
import { type DrawBetType, type DrawKind, isDrawId } from '../../world/draws.ts';
import type { StakeRules } from '../../world/odds/bet-types.ts';
import { type Product, refused } from '../product.ts';
import { DrawEvent } from './draw-event.ts';
import { combinationsOf, type Played } from './prizes.ts';

/** Lottos on a grid, and the games of two digits. */
export const draws: Product = {
  categoryOf: ({ eventId }) => (isDrawId(eventId ?? 0) ? BetCategoryType.DrawGame : undefined),
  types: ['Simple'],
  find({ events: { draws: book } }, line) {
    const draw = book.find(line.eventId!);
    if (!draw) return refused(BetLineFailure.OfflineEvent);
    const { state, eventBetTypes } = book.record(draw, 'en');
    const place = eventBetTypes.findIndex(({ id }) => id === line.eventBetTypeId);
    const market = eventBetTypes[place];
    if (!market) return refused(BetLineFailure.UnknownEventBetType);
    if (state === 'Started' || state === 'Settled') return refused(BetLineFailure.TooLate);
    if (state !== 'Undisputed') return refused(BetLineFailure.EventStateNotCompatibleWithBetting);
    if (!market.active || !market.bettingAllowed) return refused(BetLineFailure.BettingNotAllowed);
    const played = readNumbers(line, draw.kind, draw.kind.betTypes[place]!);
    if (!played) return refused(BetLineFailure.InvalidDesignation);
    const stakes = stakesOf(played, draw.kind, market, line.stakeMultiplier ?? 1);
    return stakes
      ? { leg: legOf(new DrawEvent(book, draw), played), stakes }
      : refused(BetLineFailure.BetLineMalformed);
  },
};

/** A grid has one price. A number of the games of digits takes any stake. */
function stakesOf(played: Played, kind: DrawKind, market: EventBetType, multiplier: number): StakeRules | undefined {
  const { baseAmount: least, minimumAmountIncrement: step, maximumAmount: most } = market;
  if (isOfDigits(kind)) return { least, step, most };
  if (!kind.rule.allowedMultipliers.includes(multiplier)) return undefined;
  const price = combinationsOf(played, kind) * least * multiplier;
  return { least: price, step: price, most: Math.min(price, most) };
}

function isOfDigits({ rule }: DrawKind): boolean {
  return rule.maxBaseNumber > 100;
}

/** Nothing when these numbers cannot be played. */
function readNumbers(line: PlaceBetRequestLine, kind: DrawKind, betType: DrawBetType): Played | undefined {
  const { rule } = kind;
  const { baseList = [], extraList = [], option } = line;
  if (isOfDigits(kind)) {
    const isPair = betType.id === DrawGameBetType.Mariage;
    const digits = String(betType.maxBaseNumber).length;
    const number = baseList.map((one) => one.padStart(digits, '0')).join('');
    const hasOptions = Object.keys(betType.pays).some((rule) => rule.startsWith('option'));
    const isValid = new RegExp(`^\\d{${isPair ? 2 * digits : digits}}$`).test(number);
    if (!isValid || (hasOptions && ![1, 2, 3].includes(option ?? 0))) return undefined;
    return { betType, numbers: [number], extra: [], ...(hasOptions ? { option } : {}) };
  }
  const areValid = (list: readonly string[], highest: number, least: number, most: number): boolean =>
    list.length >= least &&
    list.length <= most &&
    new Set(list.map(Number)).size === list.length &&
    list.every((one) => /^\d+$/.test(one) && Number(one) >= 1 && Number(one) <= highest);
  return areValid(baseList, rule.maxBaseNumber, rule.minBaseSelection, rule.maxBaseSelection) &&
    areValid(extraList, rule.maxExtraNumber, rule.minExtraSelection, rule.maxExtraSelection)
    ? { betType, numbers: baseList, extra: extraList }
    : undefined;
}
