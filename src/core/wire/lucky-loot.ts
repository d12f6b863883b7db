export const LuckyLootItemColor = { Green: 'Green', Yellow: 'Yellow', Blue: 'Blue', Red: 'Red' } as const;
export type LuckyLootItemColor = (typeof LuckyLootItemColor)[keyof typeof LuckyLootItemColor];

/** The 24 balls: those up to 12 are green and yellow in turn, the others blue and red. */
export const LUCKY_LOOT_NUMBERS: readonly { readonly number: number; readonly color: LuckyLootItemColor }[] =
  Array.from({ length: 24 }, (_one, index) => {
    const [odd, even] = index < 12 ? (['Green', 'Yellow'] as const) : (['Blue', 'Red'] as const);
    return { number: index + 1, color: index % 2 ? even : odd };
  });

/** The kinds of the items (`betTypeItemId`) for the colour of the first ball. */
export const firstColorsOrMoreBetType: Readonly<Record<LuckyLootItemColor, number>> = {
  Green: 3362,
  Yellow: 3363,
  Blue: 3364,
  Red: 3365,
};
/** Those for several balls of one colour. */
export const colorsOrMoreBetTypes: Readonly<Record<LuckyLootItemColor, number>> = {
  Green: 3366,
  Yellow: 3367,
  Blue: 3368,
  Red: 3369,
};
