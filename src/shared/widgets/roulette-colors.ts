import { RouletteColor } from '../../core/wire/enumerations';

/** The colours of a roulette wheel. They are the game's own and the same in every theme. */
export const ROULETTE_COLORS: Readonly<Record<RouletteColor, string>> = {
  [RouletteColor.Green]: '#00b034',
  [RouletteColor.Red]: '#e82c43',
  [RouletteColor.Black]: '#303030',
};

export const ROULETTE_LIGHT_COLORS: Readonly<Record<RouletteColor, string>> = {
  [RouletteColor.Green]: '#91cf86',
  [RouletteColor.Red]: '#FF6767',
  [RouletteColor.Black]: '#646464',
};
