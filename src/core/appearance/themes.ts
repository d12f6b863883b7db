export interface Theme {
  /** Two letters: the name of the style sheet. */
  key: string;
  name: string;
}

/** The themes that the theme selector offers. */
export const THEMES: readonly Theme[] = [
  { key: 'lf', name: 'Theme 1' },
  { key: 'nt', name: 'Theme 2' },
  { key: 'bc', name: 'Theme 3' },
];

export const DEFAULT_THEME = 'lf';
