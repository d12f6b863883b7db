export interface Theme {
  /** Two letters: the name of the style sheet. */
  key: string;
  name: string;
}

/** The style sheets of `src/styles/themes`, in the order in which the theme selector lists them. */
const KEYS = 'lf nt bc al br cm do el fe gr hv ib jn kt lm mr np oc pr qv rs st tu uv vr wd'.split(' ');

/** The themes that the theme selector offers. */
export const THEMES: readonly Theme[] = KEYS.map((key, index) => ({ key, name: `Theme ${index + 1}` }));

export const DEFAULT_THEME = 'lf';
