import { DrawGameBetType, EventType } from '../../core/wire/enumerations';
import type { BetLine } from '../model/bet-line';

/** The single numbers on the slip, in its order, while the page of their draw is shown and there are several. */
export function borletteNumbers(lines: readonly BetLine[], address: string): number[] {
  const singles = lines.filter(
    ({ eventType, betTypeId }) => eventType === EventType.DrawGame && betTypeId === DrawGameBetType.Borlette,
  );
  const [first] = singles;
  if (!first || singles.length < 2) return [];
  const { eventId, entryPointId } = first;
  const pages = [`draw-games/${eventId}`, `draw-games/category/${entryPointId}/draw-game/${eventId}`];
  const isShown = pages.some((page) => new RegExp(`${page}(?!\\d)`).test(address));
  return isShown ? singles.map(({ baseList }) => Number(baseList?.[0])) : [];
}
