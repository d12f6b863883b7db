import { SPIN_AND_WIN_CHOICES } from '../../../src/core/wire/spin-and-win.ts';
import { readData } from '../data.ts';
import { inLanguage, type Language, type Text } from '../text.ts';
import type { Market } from './market.ts';

const { betTypes } = readData<{
  games: Record<string, { betTypes: readonly { id: number; name: Text; items?: readonly Text[] }[] }>;
}>('virtual').games['8025']!;

/** What a stake on a single number pays. More numbers share it. */
const SINGLE = 36;

export function spinAndWinMarkets(drawn: () => readonly number[], language: Language): Market[] {
  return betTypes.map(({ id: betTypeId, name, items }) => ({
    betTypeId,
    name: inLanguage(name, language),
    choices: SPIN_AND_WIN_CHOICES[betTypeId]!.map(({ id, numbers }, place) => ({
      betTypeItemId: id,
      shortName: items ? inLanguage(items[place]!, language) : writeNumbers(numbers),
      odds: Number((SINGLE / numbers.length).toFixed(2)),
      isWon: () => numbers.includes(drawn()[0]!),
    })),
  }));
}

/** "1-12" for a long row, "14/15" for all others. */
function writeNumbers(numbers: readonly number[]): string {
  const isRow = numbers.length > 4 && numbers.every((number, place) => number === numbers[0]! + place);
  return isRow ? `${numbers[0]}-${numbers.at(-1)}` : numbers.join('/');
}
