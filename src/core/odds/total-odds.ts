import { fixFloatPrecision } from '../money/rounding';

/** Odds of a bet that needs all its picks, always decimal and with two decimals; null when one has none. */
export function totalOddsText(picks: readonly { readonly odds?: number | null }[]): string | null {
  if (!picks.length || !picks.every(({ odds }) => odds)) return null;
  const product = picks.reduce((total, { odds }) => total * (odds ?? 1), 1);
  return (Math.round(fixFloatPrecision(product * 100)) / 100).toFixed(2);
}
